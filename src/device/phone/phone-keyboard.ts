import type { Keyboard as KeyboardControl } from '../device';
import { inZone } from '../in-zone';

/**
 * Loads the plugin separately, because no screen at the start has a field. A promise must not resolve to the
 * plugin itself: its proxy would treat `then` as a call to the phone.
 */
const plugin = () => import('@capacitor/keyboard');

const report = (error: unknown) => console.error(error);

export function phoneKeyboard(ios: boolean): KeyboardControl {
  // The plugin hides the bar with "Done" by default, but an iPhone's number keypad can't be closed without it
  if (ios)
    void plugin().then(({ Keyboard }) => Keyboard.setAccessoryBarVisible({ isVisible: true }).catch(report));
  return {
    onChange: (handler) => {
      const tell = inZone(handler);
      const listening = plugin().then(({ Keyboard }) =>
        Promise.all([
          Keyboard.addListener('keyboardDidShow', () => tell(true)),
          Keyboard.addListener('keyboardDidHide', () => tell(false)),
        ]),
      );
      return () => void listening.then((all) => all.forEach((one) => void one.remove()));
    },
    setScroll: (isOn) => {
      if (ios) void plugin().then(({ Keyboard }) => Keyboard.setScroll({ isDisabled: !isOn }).catch(report));
    },
    hide: () => void plugin().then(({ Keyboard }) => Keyboard.hide().catch(report)),
  };
}
