import { Injectable, inject } from '@angular/core';
import { MINUTE } from '../common/durations';
import { GlobalVars } from '../common/global-vars';
import { Requests } from '../data/requests';
import { Device } from '../device/device';

/** Milliseconds until the first look whether a silent line works again. Each further look waits longer. */
const FIRST_PAUSE = 5000;

/** Tells when the device is online again: `await this.connection.ready()` */
@Injectable({ providedIn: 'root' })
export class Connection {
  private readonly network = inject(Device).network;
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly handlers: (() => void)[] = [];
  private waiting: (() => void)[] = [];
  private timer?: ReturnType<typeof setTimeout>;
  private pause = FIRST_PAUSE;
  private lastSilence = 0;

  constructor() {
    this.network.onChange((isOnline) => {
      if (isOnline) this.returns();
    });
    this.requests.onSilence = () => this.listen();
    this.onReturn(() => {
      for (const go of this.waiting.splice(0)) go();
    });
  }

  /** Calls the handler each time the connection returns, until the application ends */
  onReturn(handler: () => void): void {
    this.handlers.push(handler);
  }

  get isThere(): boolean {
    return this.network.isOnline();
  }

  /** Resolves as soon as the device is online */
  async ready(): Promise<void> {
    if (!this.isThere) await new Promise<void>((resolve) => this.waiting.push(resolve));
  }

  private returns(): void {
    for (const handler of this.handlers) handler();
  }

  /**
   * In a lift, a tunnel or a hotel, phones report a connection that carries nothing, and no change when it
   * works again. So a small request finds out. In the background the next resume does.
   */
  private listen(): void {
    if (this.timer !== undefined) return;
    if (Date.now() - this.lastSilence > 5 * MINUTE) this.pause = FIRST_PAUSE;
    this.lastSilence = Date.now();
    this.timer = setTimeout(() => void this.look(), this.pause);
    this.pause = Math.min(2 * this.pause, MINUTE);
  }

  private async look(): Promise<void> {
    const { servicesUrl, companyCode } = this.globals;
    const address = `${servicesUrl}setting/markettimezone/${companyCode.toLowerCase()}?${Date.now()}`;
    const isWanted = this.isThere && !document.hidden;
    const answer = isWanted && (await this.requests.send(address, { retry: false }));
    this.timer = undefined;
    if (!answer) return;
    if (answer.outcome === 'ok') this.returns();
    else this.listen();
  }
}
