import { defineMessages } from './defineMessages';

/** The months in which a tax year can start. */
export const taxMonths = defineMessages({
  january: {
    id: 'taxYearMonths.january',
    defaultMessage: 'January',
  },
  february: {
    id: 'taxYearMonths.february',
    defaultMessage: 'February',
  },
  march: {
    id: 'taxYearMonths.march',
    defaultMessage: 'March',
  },
  april: {
    id: 'taxYearMonths.april',
    defaultMessage: 'April',
  },
  may: {
    id: 'taxYearMonths.may',
    defaultMessage: 'May',
  },
  june: {
    id: 'taxYearMonths.june',
    defaultMessage: 'June',
  },
  july: {
    id: 'taxYearMonths.july',
    defaultMessage: 'July',
  },
  august: {
    id: 'taxYearMonths.august',
    defaultMessage: 'August',
  },
  september: {
    id: 'taxYearMonths.september',
    defaultMessage: 'September',
  },
  october: {
    id: 'taxYearMonths.october',
    defaultMessage: 'October',
  },
  november: {
    id: 'taxYearMonths.november',
    defaultMessage: 'November',
  },
  december: {
    id: 'taxYearMonths.december',
    defaultMessage: 'December',
  },
});
