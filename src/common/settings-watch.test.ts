import { GlobalVars } from './global-vars';
import { SettingsWatch, type SettingsChange } from './settings-watch';

const none: SettingsChange = { language: false, currency: false, separators: false, dates: false };

it('tells each page what has changed since its own last check', () => {
  const globals = new GlobalVars();
  const [home, chart] = [new SettingsWatch(globals), new SettingsWatch(globals)];
  globals.generalSettings.currency = { isDefault: false, value: 'USD' };
  globals.generalSettings.separator.decimal = ',';
  expect(home.changes()).toEqual({ ...none, currency: true, separators: true });
  expect(home.changes()).toEqual(none);
  globals.generalSettings = { ...globals.generalSettings, shortDateFormat: 'd.m.yyyy' };
  expect(chart.changes()).toEqual({ ...none, currency: true, separators: true, dates: true });
  // The user resets the currency to the default
  globals.generalSettings.currency.isDefault = true;
  expect(chart.changes()).toEqual({ ...none, currency: true });
});
