import { Injectable, inject } from '@angular/core';
import { Device } from '../device/device';

/** For what waits until the device has a connection again: `await this.connection.ready()` */
@Injectable({ providedIn: 'root' })
export class Connection {
  private readonly network = inject(Device).network;
  private waiting: (() => void)[] = [];

  constructor() {
    this.onReturn(() => {
      for (const go of this.waiting.splice(0)) go();
    });
  }

  /** For the rest of the run */
  onReturn(handler: () => void): void {
    this.network.onChange((isOnline) => {
      if (isOnline) handler();
    });
  }

  get isThere(): boolean {
    return this.network.isOnline();
  }

  /** At once while there is one */
  async ready(): Promise<void> {
    if (!this.isThere) await new Promise<void>((resolve) => this.waiting.push(resolve));
  }
}
