import { Fab } from '../../../components/floating';
import { DocTypes } from '../../../domain/docTypes';

interface NewInvoiceButtonProps {
  docType: DocTypes;
  onAdd: () => void;
}

export function NewInvoiceButton({ docType, onAdd }: NewInvoiceButtonProps) {
  const label = docType === DocTypes.DOCTYPE_ESTIMATE ? 'New estimate' : 'New invoice';
  return <Fab iconName="add" accessibilityLabel={label} testID={label} onPress={onAdd} />;
}
