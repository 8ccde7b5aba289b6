import { defineCustomElement as defineContent } from '@ionic/core/components/ion-refresher-content.js';
import { defineCustomElement as defineRefresher } from '@ionic/core/components/ion-refresher.js';
import { addIcons } from 'ionicons';
import { refresh } from 'ionicons/icons';

/** Whether the touched element lies in a part that scrolls by itself and is scrolled down */
function isScrolledWithin(content: Element, touched: Element): boolean {
  for (let part: Element | null = touched; part && part !== content; part = part.parentElement)
    if (part.scrollTop > 0) return true;
  return false;
}

/** Adds pull-to-refresh to a page. Loaded on demand, since few pages ever need it. */
export function refresherIn(content: Element, onPull: () => Promise<unknown>): { disabled: boolean } {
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

  let isOff = false;
  const asTouchBegins = ({ target }: Event) =>
    (refresher.disabled = isOff || isScrolledWithin(content, target as Element));
  content.addEventListener('touchstart', asTouchBegins, { capture: true, passive: true });
  return {
    get disabled() {
      return isOff;
    },
    set disabled(value) {
      isOff = refresher.disabled = value;
    },
  };
}
