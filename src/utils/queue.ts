/** Runs one piece of work after the other, in the order in which they were added. */
export class Queue {
  private last: Promise<unknown> = Promise.resolve();
  private readonly waiting = new Map<string, Promise<unknown>>();

  add<T>(work: () => Promise<T>): Promise<T> {
    const result = this.last.then(work);
    this.last = result.catch(() => {});
    return result;
  }

  /** The same for work that needs no repetition: calls that come before it has begun share it. */
  share<T>(name: string, work: () => Promise<T>): Promise<T> {
    const waiting = this.waiting.get(name) as Promise<T> | undefined;
    if (waiting) return waiting;
    const result = this.add(() => {
      this.waiting.delete(name);
      return work();
    });
    this.waiting.set(name, result);
    return result;
  }

  /** Settles once all that was added so far has ended, well or badly. */
  async idle(): Promise<void> {
    await this.last;
  }
}
