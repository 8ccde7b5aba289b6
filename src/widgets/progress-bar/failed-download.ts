import type { GlobalVars } from '../../common/global-vars';
import { getPhrase } from '../../common/helper/phrases';
import { showToast } from '../../common/helper/toast';
import type { Download } from '../../data/documents';

const followed = new WeakSet<Download>();

export const tellOfFailure = (globals: GlobalVars, download?: Download): Promise<void> =>
  showToast(getPhrase(globals, download?.isStorageFull ? 'StorageFull' : 'DownloadFailed'));

/** Shows a message if a download fails: only once, and also if the user has moved it to the background */
export function watchForFailure(globals: GlobalVars, download: Download): void {
  if (followed.has(download)) return;
  followed.add(download);
  void download.done.then(() => {
    if (download.state === 'failed') void tellOfFailure(globals, download);
  });
}
