import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { appMessages } from '../../i18n/messages';
import { announce } from '../../platform/announce';

/** Screen readers say the letters first. */
const typingPause = 700;

/** Tells those who can't see the list how many there are; nothing while there is no search. */
export function useResultCount(count: number | undefined): void {
  const { formatMessage } = useIntl();
  useEffect(() => {
    if (count === undefined) return undefined;
    const timer = setTimeout(
      () => announce(formatMessage(appMessages.resultCount, { count })),
      typingPause,
    );
    return () => clearTimeout(timer);
  }, [count, formatMessage]);
}
