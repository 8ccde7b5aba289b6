import type { Connection } from '../../providers/connection';

/** Events of the media element that change the playback state */
const EVENTS = [
  'loadedmetadata', 'durationchange', 'timeupdate', 'progress', 'play', 'playing', 'waiting', 'pause', 'ended', 'error',
] as const; // prettier-ignore

type Event = (typeof EVENTS)[number];

/**
 * The playback state of the current source: position, buffer, playing or paused. `load` replaces the source
 * and its state in one step, and late events of the previous source are ignored.
 */
export class Playback {
  isPlaying = false;
  /** The element waits for data. Play and pause have no effect meanwhile. */
  isBuffering = true;
  hasFailed = false;
  /** The metadata is loaded: length and picture size are known */
  isFullyLoaded = false;
  // Positions in seconds
  currentRange = 0;
  durationRange = 0;
  /** End of the buffered part */
  bufferedRange = 0;

  private element?: HTMLMediaElement;
  private address = '';
  /** Whether the source is streamed from the network, not read from the device */
  private isStream = false;
  private shallPlay = false;
  private loads = 0;

  constructor(private readonly connection: Connection) {}

  listen(element: HTMLMediaElement): void {
    for (const event of EVENTS)
      element.addEventListener(event, () => {
        if (element === this.element && this.address) this.handle(event);
      });
  }

  load(element: HTMLMediaElement, address: string, isStream: boolean, place = 0, shallPlay = true): void {
    this.unload();
    Object.assign(this, { element, address, isStream, shallPlay, currentRange: place });
    if (address) element.src = address;
    // Without an address the element fires no event, not even an error
    else this.fail();
  }

  /** Removes the source, which also ends its stream */
  unload(): void {
    this.loads++;
    this.address = '';
    this.isPlaying = this.hasFailed = this.isFullyLoaded = this.shallPlay = false;
    this.isBuffering = true;
    this.currentRange = this.durationRange = this.bufferedRange = 0;
    if (!this.element?.hasAttribute('src')) return;
    this.element.pause();
    this.element.removeAttribute('src');
    this.element.load();
  }

  /** Continues the same item from another address, playing or paused as before */
  continueFrom(address: string, isStream = false): void {
    const { element, place, shallPlay } = this;
    if (element) this.load(element, address, isStream, place, shallPlay);
  }

  play(): void {
    if (this.hasFailed) {
      this.shallPlay = true;
      this.continueFrom(this.address, this.isStream);
    } else if (!this.isBuffering) this.resume(true);
  }

  pause(): void {
    if (!this.isBuffering) this.suspend();
  }

  /** Pauses also while data is loading. Returns whether the item was playing, or about to play. */
  suspend(): boolean {
    const { shallPlay } = this;
    this.shallPlay = false;
    this.element?.pause();
    return shallPlay;
  }

  resume(shallPlay: boolean): void {
    this.shallPlay = shallPlay;
    if (shallPlay && this.isFullyLoaded) void this.start();
  }

  seek(seconds: number): void {
    this.currentRange = seconds;
    if (this.element && this.isFullyLoaded) this.element.currentTime = seconds;
  }

  /** The position to continue from; 0 after the end, so that the item starts again */
  get place(): number {
    return this.element?.ended ? 0 : this.currentRange;
  }

  private async start(): Promise<void> {
    const load = this.loads;
    try {
      await this.element?.play();
    } catch (error) {
      // The browser blocks autoplay: the user has to tap "play"
      if (load !== this.loads || (error as Error).name === 'AbortError') return;
      this.isPlaying = this.isBuffering = this.shallPlay = false;
    }
  }

  private handle(event: Event): void {
    const element = this.element!;
    if (event === 'error') return this.fail();
    if (event === 'loadedmetadata') return this.begin(element);
    if (!this.isFullyLoaded) return;
    this.measure(element);
    switch (event) {
      case 'timeupdate':
        if (element.seeking) return;
        this.currentRange = element.currentTime;
        this.isBuffering = false;
        return;
      case 'play':
        this.isPlaying = true;
        return;
      case 'playing':
        this.isBuffering = false;
        return;
      case 'waiting':
        this.isBuffering = true;
        if (this.isStream) void this.waitForConnection();
        return;
      case 'pause':
      case 'ended':
        this.isPlaying = this.isBuffering = false;
        if (event === 'ended') this.shallPlay = false;
    }
  }

  private begin(element: HTMLMediaElement): void {
    this.isFullyLoaded = true;
    this.measure(element);
    if (this.currentRange > 0) element.currentTime = this.currentRange;
    if (this.shallPlay) void this.start();
    else this.isBuffering = false;
  }

  private measure({ buffered, currentTime, duration }: HTMLMediaElement): void {
    this.durationRange = Number.isFinite(duration) ? duration : 0;
    for (let part = 0; part < buffered.length; part++)
      if (buffered.start(part) <= currentTime + 0.5) this.bufferedRange = buffered.end(part);
  }

  /** An interrupted stream waits for the connection. Any other error means that the item can't be played. */
  private fail(): void {
    if (this.isStream && !this.connection.isThere) return void this.waitForConnection();
    this.hasFailed = true;
    this.isPlaying = this.isBuffering = false;
  }

  private async waitForConnection(): Promise<void> {
    if (this.connection.isThere) return;
    const load = this.loads;
    this.isBuffering = true;
    await this.connection.ready();
    if (load === this.loads && this.isBuffering) this.continueFrom(this.address, true);
  }
}
