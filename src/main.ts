import { provideZoneChangeDetection } from '@angular/core';
import { REMOVE_STYLES_ON_COMPONENT_DESTROY, bootstrapApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/provide';
import { openDatabase } from './data/key-value-store';
import { createDevice } from './device/create-device';
import { Device } from './device/device';
import { OrbeskApp } from './shell/orbesk-app';

async function start(): Promise<void> {
  void openDatabase();
  const created = createDevice();
  // Only a phone is waited for: its plugins load first
  const device = created instanceof Promise ? await created : created;
  const { components } = await bootstrapApplication(OrbeskApp, {
    providers: [
      { provide: Device, useValue: device },
      // A page that was seen before finds its styles in place: new ones have the browser look at all elements again
      { provide: REMOVE_STYLES_ON_COMPONENT_DESTROY, useValue: false },
      // At once, not with the next picture: stored answers are in the first one that a page has
      provideZoneChangeDetection(),
      provideIonicAngular({
        useSetInputAPI: true,
        hardwareBackButton: false,
        ...(device.info.native && { mode: device.info.ios ? 'ios' : 'md' }),
      }),
    ],
  });
  // Browser tests ask for the root component, and reach everything through it
  if (new URLSearchParams(location.search).has('appRoot'))
    Object.assign(window, { appRoot: components[0]?.instance as OrbeskApp });
}

start().catch((error: unknown) => console.error(error));
