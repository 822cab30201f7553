import type { IntlShape } from 'react-intl';
import { dateToString } from '../../../domain/dateTexts';
import { DocTypes } from '../../../domain/docTypes';
import { invoiceMessages } from '../../../i18n/messages';

/** "March 5, 2024 14:30" */
export const timeOfVersion = (intl: IntlShape, time: Date): string =>
  `${intl.formatDate(time, { year: 'numeric', month: 'long', day: 'numeric' })} ${dateToString(time, 'HH:mm')}`;

/** What a stored version is called where it is opened. */
export const versionTitle = (intl: IntlShape, createdAt: Date | null | undefined): string =>
  createdAt ? timeOfVersion(intl, createdAt) : intl.formatMessage(invoiceMessages.version);

export const versionSavedText = (intl: IntlShape, docType: DocTypes): string =>
  intl.formatMessage(invoiceMessages.documentVersionSaved, {
    document: docType === DocTypes.DOCTYPE_INVOICE ? 'Invoice' : 'Estimate',
  });

/** The service's times, as texts or milliseconds. */
export const toDate = (time: string | number | null | undefined): Date | null =>
  time ? new Date(time) : null;
