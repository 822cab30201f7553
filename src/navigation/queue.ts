/** First in, first out. */
export class Queue<Entry> {
  private readonly entries: Entry[] = [];

  enqueue(entry: Entry): void {
    this.entries.push(entry);
  }

  dequeue(): Entry | undefined {
    return this.entries.shift();
  }

  isEmpty(): boolean {
    return this.entries.length === 0;
  }
}
