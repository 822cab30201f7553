/*
 * Prints the invoice's notes beneath an optional rule, and nothing at all when they are blank.
 */
import type { ReactNode } from 'react';
import { useInvoice } from '../drawing';
import { BreakBox, SectionSpacer } from '../primitives/boxes';
import { isBlank } from '../primitives/isBlank';
import { TextComponent } from '../primitives/text';

/** The notes, on one printed page with the rule above them. */
export function NotesBlock({ rule }: { rule?: ReactNode }) {
  const { notes } = useInvoice();
  if (isBlank(notes)) return null;
  // The rule and spacer avoid a break after them, so they aren't left behind at a page's foot.
  return (
    <BreakBox contents={notes}>
      <div style={{ breakAfter: 'avoid' }}>
        {rule}
        <SectionSpacer />
      </div>
      <TextComponent pre>{notes}</TextComponent>
    </BreakBox>
  );
}
