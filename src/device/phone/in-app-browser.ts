import { registerPlugin, type PluginListenerHandle } from '@capacitor/core';
import type { BrowserLook, InAppBrowserEvents } from '../device';
import { inZone } from '../in-zone';
import { lettersOn } from '../letters';
import { plainAddress } from './plain-address';

/**
 * The native part of @capgo/capacitor-inappbrowser. Registering it directly leaves out the plugin's web part.
 */
export const InAppBrowser = registerPlugin<{
  openWebView(options: Record<string, unknown>): Promise<unknown>;
  close(): Promise<void>;
  addListener(
    event: 'urlChangeEvent' | 'browserPageLoaded' | 'closeEvent',
    listener: (event: { url: string }) => void,
  ): Promise<PluginListenerHandle>;
}>('CapgoInAppBrowser');

export async function openInAppBrowser(
  address: string,
  { title, color }: BrowserLook,
  events: InAppBrowserEvents,
): Promise<void> {
  const { pageStarted, pageLoaded, closed } = events;
  const stopListening = () => {
    for (const listener of listeners) void listener.remove();
  };
  const listeners = await Promise.all([
    InAppBrowser.addListener(
      'urlChangeEvent',
      inZone((event) => pageStarted(event.url)),
    ),
    InAppBrowser.addListener('browserPageLoaded', inZone(pageLoaded)),
    InAppBrowser.addListener(
      'closeEvent',
      inZone(() => {
        stopListening();
        closed();
      }),
    ),
  ]);
  const opening = InAppBrowser.openWebView({
    url: plainAddress(address),
    title,
    toolbarColor: color,
    toolbarTextColor: lettersOn(color) === 'light' ? '#ffffff' : '#000000',
    showArrow: true,
    closeButtonPosition: 'start',
    isPresentAfterPageLoad: true,
    clearCookiesOnOpen: true,
    clearCacheOnOpen: true,
    // `urlChangeEvent` reports these addresses without loading them, because they carry the user's token
    blockedHosts: ['localhost', '127.0.0.1'],
  });
  await opening.catch((error: unknown) => {
    stopListening();
    throw error;
  });
}
