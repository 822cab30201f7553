import type { LiveResults } from './results';
import type { Table } from './table';

interface Listener {
  results: LiveResults;
  rids: readonly number[];
  call: () => void;
}

const holdSame = (a: readonly number[], b: readonly number[]) =>
  a === b || (a.length === b.length && a.every((rid, i) => rid === b[i]));

/** Tells those who watch results of the changes that concern them, once for all commits of a turn. */
export class Listeners {
  private readonly all = new Set<Listener>();
  private changed = new Map<Table, Set<number>>();

  add = (results: LiveResults, call: () => void): (() => void) => {
    const listener = { results, rids: results.rids, call };
    this.all.add(listener);
    return () => void this.all.delete(listener);
  };

  announce(changes: ReadonlyMap<Table, ReadonlySet<number>>) {
    if (this.changed.size === 0 && changes.size > 0) queueMicrotask(() => this.tell());
    for (const [table, rids] of changes) {
      const known = this.changed.get(table) ?? new Set();
      for (const rid of rids) known.add(rid);
      this.changed.set(table, known);
    }
  }

  private tell() {
    const changes = this.changed;
    this.changed = new Map();
    for (const listener of Array.from(this.all)) {
      const rids = changes.get(listener.results.table);
      // One that was told earlier may have ended another's watch.
      if (!rids || !this.all.has(listener)) continue;
      const before = listener.rids;
      listener.rids = listener.results.rids;
      if (holdSame(before, listener.rids) && !listener.rids.some(rid => rids.has(rid))) continue;
      try {
        listener.call();
      } catch (error) {
        // The others must hear of the change all the same.
        queueMicrotask(() => {
          throw error;
        });
      }
    }
  }
}
