import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { BackHandler, Keyboard, Platform } from 'react-native';
import { onBackHandlerFunction } from '../../../components/backHandler';
import { type Form, type FormOptions, useForm } from '../../../components/form';
import { endForm, forgetUnfinishedForm, keepUnfinishedForm } from './unfinishedForm';

/** What a form needs of the screen that it fills. */
interface FormNavigation {
  goBack(): void;
  setParams(params: { onBack: () => unknown }): void;
  addListener(
    event: 'beforeRemove',
    listener: (event: { data: { action: { type: string } } }) => void,
  ): () => void;
}

interface ScreenFormOptions<Values extends object> extends Omit<FormOptions<Values>, 'onSubmit'> {
  navigation: FormNavigation;
  /** What the editor's handler is given for these values. */
  toResult: (values: Values) => unknown[];
  /** Gives the result to the editor. */
  hand: (...result: never[]) => unknown;
  /** Runs before the result is handed over. */
  beforeHanding?: (values: Values) => unknown;
}

/** In the browser Enter in a one-line field, and Escape anywhere, are done with the form. */
export function leaveByKeyboard(leave: () => unknown): (() => void) | undefined {
  if (Platform.OS !== 'web') return undefined;
  const onKeyDown = (event: KeyboardEvent) => {
    const isInField = event.target instanceof HTMLInputElement && event.target.type !== 'checkbox';
    const isDone = event.key === 'Escape' || (event.key === 'Enter' && isInField);
    // While composing, Enter takes a word; a dialog above has the keys for itself.
    if (!isDone || event.isComposing || document.querySelector('dialog[open]')) return;
    // A list of suggestions may want the key first.
    setTimeout(() => {
      if (!event.defaultPrevented) void leave();
    });
  };
  // Text fields keep their keys to themselves, so they are caught on their way down.
  document.addEventListener('keydown', onKeyDown, true);
  return () => document.removeEventListener('keydown', onKeyDown, true);
}

/** Ways to leave that the form itself, or its delete button, has taken care of. */
const knownWays = ['GO_BACK', 'POP'];

/**
 * The form of an editor sub-screen. There is no save button: leaving the screen is what saves, by
 * the header's back button and the phone's back key alike.
 */
export function useScreenForm<Values extends object>({
  navigation,
  toResult,
  hand,
  beforeHanding,
  ...options
}: ScreenFormOptions<Values>): Form<Values> {
  const intl = useIntl();
  const handOver = async (values: Values) => {
    await beforeHanding?.(values);
    await hand(...(toResult(values) as never[]));
    forgetUnfinishedForm();
  };
  const form = useForm<Values>({
    ...options,
    async onSubmit(values) {
      await handOver(values);
      Keyboard.dismiss();
      navigation.goBack();
    },
  });

  const latest = useRef({ intl, handOver, toResult });
  latest.current = { intl, handOver, toResult };
  const [leave] = useState(() => {
    let isLeaving = false;
    return async () => {
      // A second press, while the screen slides away, must neither save again nor leave the editor.
      if (isLeaving) return;
      isLeaving = true;
      isLeaving = await onBackHandlerFunction(form, navigation, latest.current.intl);
      if (isLeaving) forgetUnfinishedForm();
    };
  });

  useLayoutEffect(() => navigation.setParams({ onBack: leave }), [navigation, leave]);
  useFocusEffect(useCallback(() => leaveByKeyboard(leave), [leave]));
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
    // The screen's own view of the form would make the whole screen draw again with every key.
    const state = (form as { source?: Form<Values> }).source ?? form;
    const canBeHanded = () => state.dirty && state.isValid;
    const stopKeeping = state.subscribe(() => {
      if (canBeHanded()) keepUnfinishedForm(() => latest.current.toResult(state.values));
    });
    // A tap on the tab bar, for one, takes the screen away without asking it.
    const stopWatching = navigation.addListener('beforeRemove', ({ data }) => {
      if (knownWays.includes(data.action.type) || !canBeHanded()) return;
      void latest.current.handOver(state.values);
    });
    return () => {
      stopKeeping();
      stopWatching();
      endForm();
    };
  }, [form, navigation]);

  return form;
}
