import { useFocusEffect, useRoute } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { onBackHandlerFunction } from '../../components/backHandler';
import { type Form, type FormOptions, unwatched, useForm } from '../../components/form';
import { realm } from '../../models/database';
import { onBackKey } from '../../platform/backKey';
import { leaveByKeyboard } from '../editor/subscreens/useScreenForm';
import { succeeds } from './succeeds';

/** What a form needs of the screen that it fills. */
export interface FormNavigation {
  goBack(): void;
  setParams(params: { onBack: () => Promise<boolean> }): void;
  addListener(
    event: 'beforeRemove',
    listener: (event: { data: { action: { type: string } } }) => void,
  ): () => void;
}

/** Stores the values, and only then closes the screen or does what is to follow instead. */
export type SubmitRecord<Values> = (values: Values, followUp?: () => unknown) => Promise<unknown>;

interface RecordFormOptions<Values extends object> extends Pick<FormOptions<Values>, 'validate'> {
  navigation: FormNavigation;
  /** Read once, when the screen opens. */
  getInitialValues: () => Values;
  onSubmit: SubmitRecord<Values>;
}

/** Ways to leave that the form itself, or its delete button, has taken care of. */
const knownWays = ['GO_BACK', 'POP'];

/**
 * The form of one client or item. There is no save button: leaving the screen saves, by the header's
 * back button and the phone's back key alike. What could not be stored stays open.
 */
export function useRecordForm<Values extends object>({
  navigation,
  getInitialValues,
  validate,
  onSubmit,
}: RecordFormOptions<Values>): Form<Values> {
  const intl = useIntl();
  const [initialValues] = useState(getInitialValues);
  const form = useForm<Values>({
    initialValues,
    validate,
    async onSubmit(values) {
      if (!(await succeeds(() => onSubmit(values), intl))) return false;
      Keyboard.dismiss();
      return true;
    },
  });

  const latest = useRef({ intl, onSubmit });
  latest.current = { intl, onSubmit };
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

  // A second tap on what opened the screen gives its route new parameters.
  const { onBack } = (useRoute().params ?? {}) as { onBack?: unknown };
  useLayoutEffect(() => {
    if (onBack !== leave) navigation.setParams({ onBack: leave });
  }, [navigation, leave, onBack]);
  useFocusEffect(useCallback(() => leaveByKeyboard(leave), [leave]));
  useFocusEffect(
    useCallback(
      () =>
        onBackKey(() => {
          void leave();
          return true;
        }),
      [leave],
    ),
  );

  useEffect(() => {
    const { generation } = realm();
    // A notification or a tap on the tab bar, for one, takes the screen away without asking it.
    return navigation.addListener('beforeRemove', ({ data }) => {
      const { dirty, isValid, values } = unwatched(form);
      if (knownWays.includes(data.action.type) || !dirty || !isValid) return;
      // After a log-out the records are another account's.
      if (realm().generation !== generation) return;
      const { onSubmit: store, intl: texts } = latest.current;
      void succeeds(() => store(values, () => undefined), texts);
    });
  }, [form, navigation]);

  return form;
}
