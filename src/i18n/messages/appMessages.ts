import { defineMessages } from './defineMessages';

/** Words that every area shares: buttons, sync status, photo permissions, the update prompt. */
export const appMessages = defineMessages({
  fennimar: {
    id: 'app.fennimar',
    defaultMessage: 'Fennimar',
  },
  loading: {
    id: 'app.loading',
    defaultMessage: 'Loading',
  },
  syncing: {
    id: 'app.syncing',
    defaultMessage: 'Syncing...',
  },
  startingSync: {
    id: 'app.startingSync',
    defaultMessage: 'Starting Sync...',
  },
  and: {
    id: 'app.and',
    defaultMessage: 'and',
  },
  at: {
    id: 'app.at',
    defaultMessage: 'at',
  },
  syncSuccessful: {
    id: 'app.syncSuccessful',
    defaultMessage: 'Sync Finished Successfully!',
  },
  syncError: {
    id: 'app.syncError',
    defaultMessage: 'Sync Error: {error}',
  },
  back: {
    id: 'app.back',
    defaultMessage: 'Back',
  },
  error: {
    id: 'app.error',
    defaultMessage: 'Error',
  },
  ok: {
    id: 'app.ok',
    defaultMessage: 'OK',
  },
  confirm: {
    id: 'app.confirm',
    defaultMessage: 'Confirm',
  },
  save: {
    id: 'app.save',
    defaultMessage: 'Save',
  },
  continue: {
    id: 'app.continue',
    defaultMessage: 'Continue',
  },
  retry: {
    id: 'app.retry',
    defaultMessage: 'Retry',
  },
  proceed: {
    id: 'app.proceed',
    defaultMessage: 'Proceed',
  },
  cancel: {
    id: 'app.cancel',
    defaultMessage: 'Cancel',
  },
  install: {
    id: 'app.install',
    defaultMessage: 'Install',
  },
  undo: {
    id: 'app.undo',
    defaultMessage: 'Undo',
  },
  clear: {
    id: 'app.clear',
    defaultMessage: 'Clear',
  },
  takePhoto: {
    id: 'app.takePhoto',
    defaultMessage: 'Take photo',
  },
  selectPhotos: {
    id: 'app.selectPhotos',
    defaultMessage: 'Select photos',
  },
  selectAPhoto: {
    id: 'app.selectAPhoto',
    defaultMessage: 'Select a photo',
  },
  enableCamera: {
    id: 'app.enableCamera',
    defaultMessage: 'Enable camera permission in settings to take a photo',
  },
  enablePhotoLibrary: {
    id: 'app.enablePhotoLibrary',
    defaultMessage: 'Enable library access in settings to select photo(s)',
  },
  emailSent: {
    id: 'app.emailSent',
    defaultMessage: 'Email sent!',
  },
  settings: {
    id: 'app.settings',
    defaultMessage: 'Settings',
  },
  expenseTitle: {
    id: 'app.expenseTitle',
    defaultMessage: 'Expense',
  },
  discard: {
    id: 'app.discard',
    defaultMessage: 'Discard',
  },
  dismiss: {
    id: 'app.dismiss',
    defaultMessage: 'Dismiss',
  },
  edit: {
    id: 'app.edit',
    defaultMessage: 'Edit',
  },
  delete: {
    id: 'app.delete',
    defaultMessage: 'Delete',
  },
  remove: {
    id: 'app.remove',
    defaultMessage: 'Remove',
  },
  reports: {
    id: 'app.reports',
    defaultMessage: 'Reports',
  },
  email: {
    id: 'app.email',
    defaultMessage: 'Email',
  },
  emailAddress: {
    id: 'app.emailAddress',
    defaultMessage: 'Email Address',
  },
  password: {
    id: 'app.password',
    defaultMessage: 'Password',
  },
  confirmPassword: {
    id: 'app.confirmPassword',
    defaultMessage: 'Confirm Password',
  },
  search: {
    id: 'app.search',
    defaultMessage: 'Search',
  },
  duplicate: {
    id: 'app.duplicate',
    defaultMessage: 'Duplicate',
  },
  updatePromptTitle: {
    id: 'app.updatePromptTitle',
    defaultMessage: 'Update Recommended',
  },
  updatePromptMessage: {
    id: 'app.updatePromptMessage',
    defaultMessage: 'Get the latest version of the app for new features and engagements',
  },
  timeIntervalDay: {
    id: 'app.timeIntervalDay',
    defaultMessage:
      '{count, plural,\n      one {# day}\n      two {# days}\n      many {# days}\n      other {# days}\n    }',
  },
  timeIntervalWeek: {
    id: 'app.timeIntervalWeek',
    defaultMessage:
      '{count, plural,\n      one {# week}\n      two {# weeks}\n      many {# weeks}\n      other {# weeks}\n    }',
  },
  timeIntervalMonth: {
    id: 'app.timeIntervalMonthAlt',
    defaultMessage:
      '{count, plural,\n      one {# month}\n      two {# months}\n      many {# months}\n      other {# months}\n    }',
  },
  yes: {
    id: 'app.yes',
    defaultMessage: 'Yes',
  },
  no: {
    id: 'app.no',
    defaultMessage: 'No',
  },
  max: {
    id: 'app.max',
    defaultMessage: 'Max',
  },
  more: {
    id: 'app.more',
    defaultMessage: 'More',
  },
  resultCount: {
    id: 'app.resultCount',
    defaultMessage: 'Results: {count}',
  },
  openEmailApp: {
    id: 'app.openEmailApp',
    defaultMessage: 'Open Email App',
  },
  location: {
    id: 'app.location',
    defaultMessage: 'Location',
  },
  versionHistoryModalTitle: {
    id: 'app.versionHistoryModalTitle',
    defaultMessage: 'Version History',
  },
  versionHistoryModalTextBold: {
    id: 'app.versionHistoryModalTextBold',
    defaultMessage: 'Never lose a change made to your invoice.',
  },
});
