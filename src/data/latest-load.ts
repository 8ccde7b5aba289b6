/**
 * Ignores answers that arrive after the user has moved on: call `const isCurrent = this.load.start()` before
 * a request, and `if (!isCurrent()) return;` after it. A load with the same `choice` as the one before, a
 * refresh for example, doesn't cancel it: `start(choice)`.
 */
export class LatestLoad {
  private current = 0;
  private choice?: string;

  start(choice?: string): () => boolean {
    if (choice === undefined || choice !== this.choice) this.current++;
    this.choice = choice;
    const mine = this.current;
    return () => mine === this.current;
  }
}
