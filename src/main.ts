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
  // On phones the plugins load first; other devices are ready at once
  const device = created instanceof Promise ? await created : created;
  const { components } = await bootstrapApplication(OrbeskApp, {
    providers: [
      { provide: Device, useValue: device },
      // Keeps the styles of closed pages: adding them again would make the browser recalculate the styles of
      // all elements
      { provide: REMOVE_STYLES_ON_COMPONENT_DESTROY, useValue: false },
      // Updates the screen at once, not in the next frame, so that the first frame of a page has its stored
      // answers
      provideZoneChangeDetection(),
      provideIonicAngular({
        useSetInputAPI: true,
        hardwareBackButton: false,
        ...(device.info.native && { mode: device.info.ios ? 'ios' : 'md' }),
      }),
    ],
  });
  // Browser tests reach the app through its root component
  if (new URLSearchParams(location.search).has('appRoot'))
    Object.assign(window, { appRoot: components[0]?.instance as OrbeskApp });
}

start().catch((error: unknown) => console.error(error));
