import { observer } from 'mobx-react-lite';
import { Fragment, type ReactNode, useEffect } from 'react';
import { RawIntlProvider } from 'react-intl';
import { setPageLanguage } from '../platform/pageLanguage';
import { localeStore } from './localeStore';
import { staticIntl, updateStaticIntl } from './staticIntl';

/** Hands the current language's formatter to the screens, and builds them again when language, tax month or date format change. */
export const IntlRoot = observer(({ children }: { children: ReactNode }) => {
  const { locale, numberLocale, rootKey, textsRevision } = localeStore;
  updateStaticIntl(locale, numberLocale);
  useEffect(() => setPageLanguage(locale), [locale]);
  return (
    <RawIntlProvider key={rootKey} value={staticIntl}>
      <Fragment key={textsRevision}>{children}</Fragment>
    </RawIntlProvider>
  );
});
