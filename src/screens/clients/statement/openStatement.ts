import { Keyboard } from 'react-native';
import type { IntlShape } from 'react-intl';
import { onBackHandlerFunction } from '../../../components/backHandler';
import type { Form } from '../../../components/form';
import { succeeds } from '../../../components/succeeds';
import { trackButtonTap } from '../../../diagnostics/trackEvent';
import { navigate } from '../../../navigation/navigationService';
import { getOS } from '../../../platform/platformHelpers';
import { statementStore } from './statementStore';

export function openStatement(remoteId: string): void {
  statementStore.setClientStatementRemoteId(remoteId);
  navigate('ClientStatementScreen', { remoteId });
}

export const trackStatement = (source: 'clients-list' | 'client-edit') =>
  void trackButtonTap({
    text: 'New Statement',
    action: 'new-statement',
    source,
    platform: getOS(),
  });

interface StatementOf<Values extends object> {
  form: Form<Values>;
  remoteId: string;
  navigation: { goBack(): void };
  save: (values: Values) => unknown;
  intl: IntlShape;
}

/** Opens the statement from the client's editor, which stays beneath it unless its edits are discarded. */
export async function onGenerateStatement<Values extends object>({
  form,
  remoteId,
  navigation,
  save,
  intl,
}: StatementOf<Values>): Promise<void> {
  Keyboard.dismiss();
  const open = () => openStatement(remoteId);
  if (!form.dirty) open();
  else if (!form.isValid) {
    if (await onBackHandlerFunction(form, navigation, intl)) open();
  } else {
    const { values } = form;
    if (!(await succeeds(() => save(values), intl))) return;
    // What is stored now is what later edits are compared with.
    form.resetForm(values);
    open();
  }
}
