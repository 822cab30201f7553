import type { IntlShape } from 'react-intl';
import type { MessageDefinition } from '../i18n/messages';
import { type RecordType, realm } from '../models/database';
import { layChanges } from '../models/merging/merge';
import { askWhetherToRestore } from './ask';

interface Edit<T extends object> {
  /** The record as the form showed it before anything was typed. */
  opened: T;
  edited: T;
  /** The question whether to delete such a record, for one that was deleted elsewhere meanwhile. */
  deletionQuestion: MessageDefinition;
  intl: IntlShape;
}

/**
 * What a form has changed, over the record as it is stored by now: other devices and browser tabs may have changed
 * it while the form was open. Gives nothing if it was deleted there and is to stay so.
 */
export async function overStored<T extends { remoteId: string; deleted: boolean }>(
  type: RecordType<T>,
  { opened, edited, deletionQuestion, intl }: Edit<T>,
): Promise<T | undefined> {
  const find = () => realm().get(type, edited.remoteId);
  const isDeleted = !opened.deleted && find()?.deleted;
  if (isDeleted && !(await askWhetherToRestore(deletionQuestion, intl))) return undefined;
  const stored = find();
  return stored ? { ...layChanges(opened, edited, stored), deleted: edited.deleted } : edited;
}
