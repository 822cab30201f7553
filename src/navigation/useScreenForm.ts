import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { onBackHandlerFunction } from '../components/backHandler';
import { type Form, type FormOptions, unwatched, useForm } from '../components/form';
import { succeeds } from '../components/succeeds';
import { realm } from '../models/database';
import { useLeaving } from './useLeaving';

/** What a form needs of the screen that it fills. */
export interface FormNavigation {
  goBack(): void;
  addListener(
    event: 'beforeRemove',
    listener: (event: { data: { action: { type: string } } }) => void,
  ): () => void;
}

export interface ScreenFormOptions<Values extends object>
  extends Pick<FormOptions<Values>, 'validate' | 'together'> {
  navigation: FormNavigation;
  /**
   * What the form shows of what is stored. Read when the screen opens, and once more before saving: a sync meanwhile must
   * neither change what is being edited nor be undone by it.
   */
  getInitialValues: () => Values;
  /** Stores the values: what was typed, over what is stored by now. When it fails, the user is told and the screen stays open; `false` just keeps it open. */
  save: (values: Values) => unknown;
  /** Closes the screen once the values are stored; one step back if not given. */
  close?: () => void;
  /** What was typed is stored too when something else than its back button closes the screen. */
  savesWhenRemoved?: boolean;
}

/** Ways to leave that the form itself, or its delete button, has taken care of. */
export const ownWays = ['GO_BACK', 'POP'];

/**
 * The form that fills a screen. There is no save button: leaving the screen saves, by the header's back
 * button, the phone's back key and the keyboard alike.
 */
export function useScreenForm<Values extends object>({
  navigation,
  getInitialValues,
  validate,
  together,
  save,
  close = () => navigation.goBack(),
  savesWhenRemoved = true,
}: ScreenFormOptions<Values>): Form<Values> {
  const intl = useIntl();
  const [initialValues] = useState(getInitialValues);

  const store = async () => {
    let isStored = true;
    const hasWorked = await succeeds(async () => {
      isStored = (await save(form.typedOver(getInitialValues()))) !== false;
    }, intl);
    return hasWorked && isStored;
  };
  const form: Form<Values> = useForm<Values>({
    initialValues,
    validate,
    together,
    async onSubmit() {
      if (!(await store())) return false;
      Keyboard.dismiss();
      close();
      return true;
    },
  });

  const latest = useRef({ intl, store });
  latest.current = { intl, store };
  const [leave] = useState(() => {
    let isLeaving = false;
    return async () => {
      // A second press, while the screen closes, must neither save again nor close the screen below.
      if (isLeaving) return false;
      isLeaving = true;
      isLeaving = await onBackHandlerFunction(unwatched(form), navigation, latest.current.intl);
      return isLeaving;
    };
  });

  useLeaving(leave);

  useEffect(() => {
    if (!savesWhenRemoved) return undefined;
    const { generation } = realm();
    // A notification or a tap on the tab bar, for one, takes the screen away without asking it.
    return navigation.addListener('beforeRemove', ({ data }) => {
      const { dirty, isValid } = unwatched(form);
      if (ownWays.includes(data.action.type) || !dirty || !isValid) return;
      // After a log-out the records are another account's.
      if (realm().generation === generation) void latest.current.store();
    });
  }, [form, navigation, savesWhenRemoved]);

  return form;
}
