import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { askWhetherToRestore } from '../components/ask';
import { type Form, unwatched } from '../components/form';
import type { MessageDefinition } from '../i18n/messages';
import { type RecordType, realm, useRecord } from '../models/database';
import { isSame } from '../models/merging/values';
import { type ScreenFormOptions, useScreenForm } from './useScreenForm';

interface RecordFormOptions<T extends object, Opened, Values extends object>
  extends Omit<ScreenFormOptions<Values>, 'getInitialValues'> {
  type: RecordType<T>;
  /** The record as the screen was given it. A new one isn't stored yet, or not even there. */
  opened: Opened;
  /** What the form shows of the record. */
  toValues: (record: T | Opened) => Values;
  /**
   * The question whether to delete such a record, for one that was deleted elsewhere and written into here. Without it
   * that just comes back.
   */
  deletionQuestion?: MessageDefinition;
}

/**
 * The form of a screen that edits one record. Until somebody types, it shows the record as other devices and browser tabs
 * store it, and closes when they delete it. `store` saves as leaving does, and stays.
 */
export function useRecordForm<
  T extends { remoteId: string; deleted: boolean },
  Opened extends { remoteId: string } | undefined,
  Values extends object,
>({
  type,
  opened,
  toValues,
  deletionQuestion,
  save,
  ...options
}: RecordFormOptions<T, Opened, Values>): { form: Form<Values>; store: () => Promise<unknown> } {
  const intl = useIntl();
  const navigation = useNavigation();
  const remoteId = opened?.remoteId ?? '';
  const [begun] = useState(() => toValues(opened));
  const find = () => realm().get(type, remoteId);
  const readValues = () => {
    const stored = find();
    // Whoever writes into a record wants it to be there.
    return stored ? toValues({ ...stored, deleted: false }) : begun;
  };

  const store = async () => {
    if (deletionQuestion && find()?.deleted && !(await askWhetherToRestore(deletionQuestion, intl)))
      return undefined;
    return save(form.typedOver(readValues()));
  };
  const form: Form<Values> = useScreenForm<Values>({
    ...options,
    getInitialValues: readValues,
    save: store,
  });

  const stored = useRecord(type, remoteId);
  const shown = useRef<object | undefined>(opened);
  const latest = useRef(toValues);
  latest.current = toValues;
  useEffect(() => {
    const state = unwatched(form);
    if (!stored || state.dirty || isSame(stored, shown.current)) return;
    shown.current = stored;
    if (!stored.deleted) state.resetForm(latest.current(stored));
    else if (navigation.isFocused()) navigation.goBack();
  }, [stored, form, navigation]);

  return { form, store };
}
