import { useInvoice } from '../drawing';
import { BreakBox } from '../primitives/boxes';
import { isBlank } from '../primitives/isBlank';
import { TextComponent } from '../primitives/text';

export function NotesBlock() {
  const { notes } = useInvoice();
  if (isBlank(notes)) return null;
  return (
    <BreakBox contents={notes}>
      <TextComponent pre>{notes}</TextComponent>
    </BreakBox>
  );
}
