import type { Keyboard as KeyboardControl } from '../device';
import { inZone } from '../in-zone';

/**
 * Apart from the start's own code: no screen at the start has a field. The plugin can't be what a promise resolves to,
 * since it takes `then` for a call to the phone.
 */
const plugin = () => import('@capacitor/keyboard');

const report = (error: unknown) => console.error(error);

export function phoneKeyboard(ios: boolean): KeyboardControl {
  // The plugin takes away the bar with "Done", without which an iPhone's keys for numbers never close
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
