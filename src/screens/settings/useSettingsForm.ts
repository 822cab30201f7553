import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { BackHandler, Keyboard } from 'react-native';
import { alertError } from '../../components/alerts';
import { onBackHandlerFunction } from '../../components/backHandler';
import { type Form, type FormOptions, useForm } from '../../components/form';
import { logError } from '../../diagnostics/logError';
import { staticIntl } from '../../i18n/staticIntl';

interface FormNavigation {
  goBack(): void;
  setParams(params: { onBack: () => unknown }): void;
  addListener(
    event: 'beforeRemove',
    listener: (event: { data: { action: { type: string } } }) => void,
  ): () => void;
}

interface SettingsFormOptions<Values extends object> extends Pick<FormOptions<Values>, 'validate'> {
  navigation: FormNavigation;
  /** Read once, when the screen opens: a sync meanwhile must not change what is being edited. */
  getInitialValues: () => Values;
  /** Stores the values. The screen closes once this is done, and stays open when it fails or answers `false`. */
  save: (values: Values) => unknown;
  /** What was typed is stored too when something else than its back button closes the screen. */
  savesWhenRemoved?: boolean;
}

/** Tells the user that what they see was not stored. */
export function reportFailedSave(error: unknown): void {
  void logError(error, 'settings');
  alertError(error, staticIntl);
}

/** For screens that close without waiting: a failure is told wherever the user is by then. */
export const saveInBackground = (saving: Promise<unknown>): void =>
  void saving.catch(reportFailedSave);

/** Ways to leave that the back handler has taken care of. */
const ownWays = ['GO_BACK', 'POP'];

/**
 * The form of a settings screen. There is no save button: leaving the screen saves, by the header's back
 * button and the phone's back key alike.
 */
export function useSettingsForm<Values extends object>({
  navigation,
  getInitialValues,
  validate,
  save,
  savesWhenRemoved = true,
}: SettingsFormOptions<Values>): Form<Values> {
  const intl = useIntl();
  const [initialValues] = useState(getInitialValues);
  const form = useForm<Values>({
    initialValues,
    validate,
    async onSubmit(values) {
      try {
        if ((await save(values)) === false) return false;
      } catch (error) {
        reportFailedSave(error);
        return false;
      }
      Keyboard.dismiss();
      navigation.goBack();
      return true;
    },
  });

  const latest = useRef({ intl, save });
  latest.current = { intl, save };
  const [leave] = useState(() => {
    let isLeaving = false;
    return async () => {
      // A second press, while the screen closes, must neither save again nor close the screen below.
      if (isLeaving) return;
      isLeaving = true;
      isLeaving = await onBackHandlerFunction(form, navigation, latest.current.intl);
    };
  });

  useLayoutEffect(() => navigation.setParams({ onBack: leave }), [navigation, leave]);
  useFocusEffect(
    useCallback(() => {
      const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
        void leave();
        return true;
      });
      return () => subscription.remove();
    }, [leave]),
  );
  useEffect(() => {
    if (!savesWhenRemoved) return undefined;
    return navigation.addListener('beforeRemove', ({ data }) => {
      // A notification or a tap on the tab bar, for one, takes the screen away without asking it.
      if (ownWays.includes(data.action.type) || !form.dirty || !form.isValid) return;
      saveInBackground((async () => latest.current.save(form.values))());
    });
  }, [form, navigation, savesWhenRemoved]);

  return form;
}
