/** Runs one piece of work after the other, in the order in which they were added. */
export class Queue {
  private last: Promise<unknown> = Promise.resolve();

  add<T>(work: () => Promise<T>): Promise<T> {
    const result = this.last.then(work);
    this.last = result.catch(() => {});
    return result;
  }

  /** Settles once all that was added so far has ended, well or badly. */
  async idle(): Promise<void> {
    await this.last;
  }
}
