import { useNavigation } from '@react-navigation/native';
import { type RefObject, useEffect, useRef } from 'react';
import { type Form, unwatched } from '../components/form';
import { type RecordType, useRecord } from '../models/database';
import { isSame } from '../models/merging/values';

interface Keyed {
  remoteId: string;
}

/** What a form begins with that makes a record: there is nothing to follow yet. */
export const newRecord: Keyed = { remoteId: '' };

/**
 * Keeps a form at its record as other devices and browser tabs store it, until somebody types; one that was deleted
 * there closes the screen. Gives the record from which the typing began.
 */
export function useFollowedRecord<T extends Keyed & { deleted: boolean }, Values extends object>(
  form: Form<Values>,
  type: RecordType<T>,
  opened: Keyed,
  toValues: (record: T) => Values,
): RefObject<Keyed> {
  const navigation = useNavigation();
  const stored = useRecord(type, opened.remoteId);
  const shown = useRef(opened);
  const latest = useRef(toValues);
  latest.current = toValues;
  useEffect(() => {
    const state = unwatched(form);
    if (!stored || state.dirty || isSame(stored, shown.current)) return;
    shown.current = stored;
    if (!stored.deleted) state.resetForm(latest.current(stored));
    else if (navigation.isFocused()) navigation.goBack();
  }, [stored, form, navigation]);
  return shown;
}
