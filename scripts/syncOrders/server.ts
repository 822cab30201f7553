import { alsoRemoved } from '../../src/backend/records/alsoRemoved';
import type { ServerRecords } from '../../src/backend/sync/serverRecords';

type Fields = Readonly<Record<string, unknown>>;
/** What one request does to the fields that it names. */
export type Change = readonly [
  kind: 'set' | 'unset' | 'add' | 'remove',
  field: string,
  value?: unknown,
];

/** The server's record of the one document. Never changed: a save makes another. */
export interface Stored {
  fields: Fields;
  updatedAt: number;
}

const isEqual = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

function changed(fields: Fields, [kind, field, value]: Change): Fields {
  const [name, inner] = field.split('.') as [string, string?];
  if (inner) {
    return { ...fields, [name]: changed(fields[name] as Fields, [kind, inner, value]) };
  }
  if (kind === 'unset')
    return Object.fromEntries(Object.entries(fields).filter(([key]) => key !== name));
  if (kind === 'set') return { ...fields, [name]: value };
  const list = (fields[name] ?? []) as unknown[];
  if (kind === 'remove') {
    const gone = value as unknown[];
    return { ...fields, [name]: list.filter(each => !gone.some(one => isEqual(one, each))) };
  }
  const added = (value as unknown[]).filter(each => !list.some(known => isEqual(known, each)));
  return { ...fields, [name]: [...list, ...added] };
}

export const saved = ({ fields }: Stored, changes: readonly Change[], now: number): Stored => ({
  fields: changes.reduce(changed, fields),
  updatedAt: now,
});

/** A fetched copy, as far as the app's records look at one: it notes what is written on it. */
class Copy {
  readonly id = 'object';
  readonly className = 'Invoice';
  readonly createdAt = new Date(0);
  readonly updatedAt: Date;
  readonly changes: Change[] = [];
  attributes: Fields;

  constructor(stored: Stored) {
    this.attributes = stored.fields;
    this.updatedAt = new Date(stored.updatedAt);
  }
  get = (field: string) => this.attributes[field];
  dirty = () => this.changes.length > 0;
  op = (field: string) => this.changes.find(([, name]) => name === field);
  private change(change: Change) {
    this.changes.push(change);
    this.attributes = changed(this.attributes, change);
  }
  set = (field: string, value: unknown) => this.change(['set', field, value]);
  unset = (field: string) => this.change(['unset', field]);
  removeAll = (field: string, value: unknown[]) => this.change(['remove', field, value]);
  addAllUnique = (field: string, value: unknown[]) => this.change(['add', field, value]);
}

export const copyOf = (stored: Stored) => new Copy(stored);

export const LOST = new Error('Network request failed');

/** The server as a device's run sees it. A save stays on its way: `onSave` is told what it would change. */
export function serverFor(
  stored: Stored,
  onSave: (changes: readonly Change[]) => void,
): ServerRecords {
  const data = () => {
    const parseObject = copyOf(stored);
    const { remoteId, updated } = stored.fields as { remoteId: string; updated: number };
    const { updatedAt } = parseObject;
    const serverChangedInfo = { remoteId, updated: new Date(updated), updatedAt };
    return { serverChangedInfo, parseObject: parseObject as never };
  };
  return {
    async changedAfter(_name, position) {
      const { updatedAt } = stored;
      const isKnown =
        position &&
        (position.updatedAt > updatedAt || (position.updatedAt === updatedAt && position.objectId));
      if (isKnown) return { records: [], isLast: true };
      return { records: [data()], end: { updatedAt, objectId: 'object' }, isLast: true };
    },
    copiesOf: async () => new Map([[stored.fields.remoteId as string, data()]]),
    async save([object]) {
      const { field, entries } = alsoRemoved(object!) ?? {};
      const removal: Change[] = field ? [['remove', field, entries]] : [];
      onSave([...(object as unknown as Copy).changes, ...removal]);
      throw LOST;
    },
    time: async () => undefined,
  };
}
