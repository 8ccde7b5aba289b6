import { Injectable, inject } from '@angular/core';
import { HOUR, MINUTE } from '../common/durations';
import { GlobalVars } from '../common/global-vars';
import { Requests, isBusy, type Answer } from '../data/requests';
import { Device } from '../device/device';

/** Milliseconds between a request without an answer and the first check of the line */
const FIRST_PAUSE = 5000;

/** Whether no answer came from the service itself */
const isSilent = (answer: Answer<unknown>): boolean =>
  answer.outcome === 'refused' ||
  (answer.outcome === 'failed' && answer.status === undefined) ||
  isBusy(answer);

/**
 * Tells when the connection returns: `await this.connection.ready()`.
 *
 * In a lift, a tunnel or a hotel, phones report a connection that carries nothing, and no change when it works
 * again. So after a request without an answer a small one checks the line, ever more seldom, until it is
 * answered. In the background none is sent, since the next resume repeats failed requests anyway.
 */
@Injectable({ providedIn: 'root' })
export class Connection {
  private readonly network = inject(Device).network;
  private readonly globals = inject(GlobalVars);
  private readonly requests = inject(Requests);
  private readonly handlers: (() => void)[] = [];
  private waiting: (() => void)[] = [];
  /** Addresses without an answer since the last check */
  private readonly silent = new Set<string>();
  /** How often checks have found a working line while an address was silent */
  private readonly silences = new Map<string, number>();
  private timer?: ReturnType<typeof setTimeout>;
  /** Time of the next check */
  private nextCheck = Infinity;

  constructor() {
    this.network.onChange((isOnline) => {
      if (isOnline) this.returns();
    });
    this.requests.onAnswer((address, answer) => this.listen(address, answer));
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

  /**
   * Whether the line carries anything, by a request. For transfers that don't go through `Requests`: if it doesn't,
   * the checks begin that tell when it works again.
   */
  async works(): Promise<boolean> {
    const answer = await this.ask();
    return answer.outcome !== 'offline' && !isSilent(answer);
  }

  private returns(): void {
    for (const go of this.waiting.splice(0)) go();
    for (const handler of this.handlers) handler();
  }

  /**
   * An address may be silent on a working line too. It is then repeated later each time, up to an hour: a pause
   * of weeks is too long for the browser's timer, which would fire at once.
   */
  private listen(address: string, answer: Answer<unknown>): void {
    if (isSilent(answer)) {
      this.silent.add(address);
      this.checkIn(Math.min(FIRST_PAUSE * 2 ** (this.silences.get(address) ?? 0), HOUR));
    } else {
      this.silent.delete(address);
      this.silences.delete(address);
    }
  }

  private checkIn(pause: number): void {
    const time = Date.now() + pause;
    if (time >= this.nextCheck) return;
    this.nextCheck = time;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.check(pause), pause);
  }

  private async check(pause: number): Promise<void> {
    // Without the check's own address, which joins them if it is silent too
    const silent = [...this.silent];
    const answer = this.isThere && !document.hidden ? await this.ask() : undefined;
    this.nextCheck = Infinity;
    // Only on a working line are the addresses to blame. A busy service needs its pauses too.
    if (answer && (!isSilent(answer) || isBusy(answer)))
      for (const address of silent) this.silences.set(address, (this.silences.get(address) ?? 0) + 1);
    this.silent.clear();
    if (!answer) return;
    if (isSilent(answer)) this.checkIn(Math.min(2 * pause, MINUTE));
    else this.returns();
  }

  /** The markets' UTC offsets are the service's shortest answer */
  private ask(): Promise<Answer<unknown>> {
    const { servicesUrl, companyCode } = this.globals;
    const address = `${servicesUrl}setting/markettimezone/${companyCode.toLowerCase()}`;
    return this.requests.send(address, { retry: false, mayBeCached: false });
  }
}
