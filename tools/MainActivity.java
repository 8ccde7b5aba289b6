package example.orbesk.shell;

import android.content.Intent;
import android.net.Uri;
import android.os.Bundle;
import com.getcapacitor.Bridge;
import com.getcapacitor.BridgeActivity;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;

/** Entry point of the app. A stub replaces the push plugin, which crashes without google-services.json. */
public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        boolean hasPushMessages = getResources().getIdentifier("google_app_id", "string", getPackageName()) != 0;
        // Of two plugins with the same name, the one registered last is used
        if (!hasPushMessages) initialPlugins.add(NoPushMessages.class);
        initialPlugins.add(DownloadedFiles.class);
        if (savedInstanceState != null || isFromRecentApps()) setIntent(new Intent(Intent.ACTION_MAIN));
        super.onCreate(savedInstanceState);
    }

    /**
     * Android starts an app that it has ended in the background with its first intent. The message or link in it
     * was opened long ago.
     */
    private boolean isFromRecentApps() {
        return (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
    }

    /** A web page can add values to a link into the app, and so pose as a push message that was tapped */
    @Override
    protected void onNewIntent(Intent intent) {
        if (intent != null && intent.getData() != null) intent.replaceExtras((Bundle) null);
        super.onNewIntent(intent);
    }

    /**
     * Downloaded files have the app's own address. A link to one, as in another document, must not open it in
     * place of the app: its scripts could call the plugins.
     */
    @CapacitorPlugin(name = "DownloadedFiles")
    public static class DownloadedFiles extends Plugin {

        @Override
        public Boolean shouldOverrideLoad(Uri url) {
            String path = url.getPath();
            return path != null && path.startsWith(Bridge.CAPACITOR_FILE_START) ? true : null;
        }
    }

    @CapacitorPlugin(name = "PushNotifications")
    public static class NoPushMessages extends Plugin {

        @Override
        @PluginMethod
        public void checkPermissions(PluginCall call) {
            call.reject("android/app/google-services.json is missing");
        }
    }
}
