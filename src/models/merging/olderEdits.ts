import { contentOf, type EditState } from './edits';
import { editTime, type Stamps } from './stamps';
import { type Note, withEdit, type Write, writeOfAll } from './writes';

/** What older versions of the app remembered of an edit: the server's copy that it was made from, and what was sent. */
export interface OlderEdit {
  base?: object;
  sent?: readonly object[];
  written?: readonly (Note & { isTimed?: true })[];
  isTimed?: boolean;
}

export function fromOlder(
  record: object,
  { base, sent = [], written = [], isTimed }: OlderEdit,
): EditState {
  const at = (record as Stamps).updated.getTime();
  const [first, ...others] = [...(base ? [base] : []), ...sent, record];
  let writes: Write[] = base ? [] : [writeOfAll(at)];
  let before = first!;
  for (const version of others) {
    // All but the last of them were sent.
    const known = writes.map(write => ({ ...write, isTimed: true as const }));
    writes = withEdit(known, contentOf(before), contentOf(version), at);
    before = version;
  }
  return {
    isUnpushed: true,
    isTimed,
    writes: writes.map(write => {
      const note = written.find(({ place }) => place === write.place);
      const isRight = note ? note.isTimed : isTimed;
      return { ...write, at: note?.at ?? at, isTimed: isRight ? true : undefined };
    }),
    knownAt: base ? editTime(base as Stamps) : 0,
  };
}
