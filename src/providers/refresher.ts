import { defineCustomElement as defineContent } from '@ionic/core/components/ion-refresher-content.js';
import { defineCustomElement as defineRefresher } from '@ionic/core/components/ion-refresher.js';
import { addIcons } from 'ionicons';
import { refresh } from 'ionicons/icons';

/** Lets a page's content be pulled down. In a chunk of its own: few pages ever need it. */
export function refresherIn(content: Element, onPull: () => Promise<unknown>): HTMLIonRefresherElement {
  defineRefresher();
  defineContent();
  addIcons({ refresh });
  const refresher = document.createElement('ion-refresher');
  refresher.slot = 'fixed';
  const look = document.createElement('ion-refresher-content');
  Object.assign(look, { pullingIcon: 'refresh', refreshingSpinner: 'lines' });
  refresher.append(look);
  refresher.addEventListener('ionRefresh', () => void onPull().finally(() => refresher.complete()));
  content.append(refresher);
  return refresher;
}
