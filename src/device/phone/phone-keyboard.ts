import type { Keyboard } from '../device';
import { inZone } from '../in-zone';

/** The plugin loads with the first page that has something to say to the keyboard */
const plugin = () => import('@capacitor/keyboard').then((file) => file.Keyboard);

const report = (error: unknown) => console.error(error);

export const phoneKeyboard = (ios: boolean): Keyboard => ({
  onChange: (handler) => {
    const tell = inZone(handler);
    const listening = plugin().then((keyboard) =>
      Promise.all([
        keyboard.addListener('keyboardDidShow', () => tell(true)),
        keyboard.addListener('keyboardDidHide', () => tell(false)),
      ]),
    );
    return () => void listening.then((all) => all.forEach((one) => void one.remove()));
  },
  setScroll: (isOn) => {
    if (ios) void plugin().then((keyboard) => keyboard.setScroll({ isDisabled: !isOn }).catch(report));
  },
  hide: () => void plugin().then((keyboard) => keyboard.hide().catch(report)),
});
