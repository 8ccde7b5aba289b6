/**
 * Keeps late answers out of a screen that has moved on: `const isCurrent = this.load.start()` before a request,
 * `if (!isCurrent()) return;` when its answer arrives.
 */
export class LatestLoad {
  private current = 0;

  start(): () => boolean {
    const mine = ++this.current;
    return () => mine === this.current;
  }
}
