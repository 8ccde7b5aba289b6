/**
 * Keeps late answers out of a screen that has moved on: `const isCurrent = this.load.start()` before a request,
 * `if (!isCurrent()) return;` when its answer arrives. Loads for the same choice, a refresh for example, don't cancel
 * each other: `start(choice)`.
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
