import { useEffect } from 'react';
import { Alert as PlatformAlert } from 'react-native';
import { alertQueue } from './alertQueue';

// The phone keeps showing an alert while a change of language draws everything anew.
let lastShown = 0;

/** Shows the waiting alerts one by one as the phone's own. */
export function AlertHost() {
  const current = alertQueue.useCurrent();
  useEffect(() => {
    if (!current || current.id === lastShown) return;
    lastShown = current.id;
    const { request, answer } = current;
    PlatformAlert.alert(
      request.title,
      request.message,
      request.buttons.map(button => ({
        ...button,
        onPress: () => answer(button),
      })),
      { cancelable: request.isDismissable ?? false, onDismiss: () => answer(undefined) },
    );
  }, [current]);
  return null;
}
