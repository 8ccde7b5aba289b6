import { Injectable, inject } from '@angular/core';
import { Device } from '../device/device';

/** Tells when the device is online again: `await this.connection.ready()` */
@Injectable({ providedIn: 'root' })
export class Connection {
  private readonly network = inject(Device).network;
  private waiting: (() => void)[] = [];

  constructor() {
    this.onReturn(() => {
      for (const go of this.waiting.splice(0)) go();
    });
  }

  /** Calls the handler each time the connection returns, until the application ends */
  onReturn(handler: () => void): void {
    this.network.onChange((isOnline) => {
      if (isOnline) handler();
    });
  }

  get isThere(): boolean {
    return this.network.isOnline();
  }

  /** Resolves as soon as the device is online */
  async ready(): Promise<void> {
    if (!this.isThere) await new Promise<void>((resolve) => this.waiting.push(resolve));
  }
}
