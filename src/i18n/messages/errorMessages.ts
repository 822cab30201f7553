import { defineMessages } from './defineMessages';

/** What went wrong, in the words the owner reads. */
export const errorMessages = defineMessages({
  network: {
    id: 'error.network',
    defaultMessage: 'Sorry we encountered a network error\n\n{message}',
  },
  noSessionToken: {
    id: 'error.noSessionToken',
    defaultMessage: 'No session token found, please, try to relaunch the app',
  },
  noUserEmailFound: {
    id: 'error.noUserEmailFound',
    defaultMessage: 'No user with such email was found',
  },
  noInvoiceFound: {
    id: 'error.noInvoiceFound',
    defaultMessage: 'No invoice was found',
  },
  noInvoiceFoundWithId: {
    id: 'error.noInvoiceFoundWithId',
    defaultMessage: 'No invoice was found with id {id}',
  },
  invoiceReturnedWithNoRemoteId: {
    id: 'error.invoiceReturnedWithNoRemoteId',
    defaultMessage: 'Invoice returned with no remote id',
  },
  invoiceReturnedWithNoUpdatedField: {
    id: 'error.invoiceReturnedWithNoUpdatedField',
    defaultMessage: 'Invoice returned with no updated field',
  },
  wrongPassword: {
    id: 'error.wrongPassword',
    defaultMessage: 'Wrong password',
  },
  realmDeleteError: {
    id: 'error.realmDeleteError',
    defaultMessage:
      'Failed to delete local data. Please try restarting or reinstalling the app. If the problem persists, please contact support for further assistance.',
  },
  cannotFetchReports: {
    id: 'error.cannotFetchReports',
    defaultMessage:
      'We are experiencing difficulties fetching the reports, please, try again later or contact support',
  },
  permissionDeniedTitle: {
    id: 'error.permissionDeniedTitle',
    defaultMessage: 'Permission denied',
  },
  permissionDeniedText: {
    id: 'error.permissionDeniedText',
    defaultMessage:
      'To be able to take pictures with your camera and choose images from your library, you need to allow Fennimar app to do so in the settings.',
  },
  userAlreadyExists: {
    id: 'error.userAlreadyExists',
    defaultMessage: 'The email address is already associated with an account',
  },
  genericSignUpError: {
    id: 'error.genericSignUpError',
    defaultMessage: 'We were unable to sign up',
  },
  sessionTimeout: {
    id: 'error.sessionTimeout',
    defaultMessage: 'Your session has timed out. Please log in again to continue.',
  },
  sessionTokenExpiredTitle: {
    id: 'error.sessionTokenExpiredTitle',
    defaultMessage: 'Session Expired',
  },
  sessionTokenExpired: {
    id: 'error.sessionTokenExpired',
    defaultMessage:
      'Please re-login. You were probably logged out due to a password change. Your data is safe.',
  },
  somethingWentWrong: {
    id: 'error.somethingWentWrong',
    defaultMessage: 'Something went wrong, please contact support for assistance.',
  },
  photoCannotBeLoaded: {
    id: 'error.photoCannotBeLoaded',
    defaultMessage: 'Photo cannot be loaded. Please, check your connection.',
  },
  previewPhotosNotSynced: {
    id: 'error.previewPhotosNotSynced',
    defaultMessage:
      'You appear to be offline. Your newly added photos will show up in Preview when you go back online and Sync.',
  },
  emailStuckSending: {
    id: 'error.emailStuckSending',
    defaultMessage: 'Response from server never received',
  },
  malformedPdf: {
    id: 'error.malformedPdf',
    defaultMessage: 'Error downloading PDF. Please try again later',
  },
  paypalNotEligible: {
    id: 'error.paypalNotEligible',
    defaultMessage: 'Sorry, something went wrong',
  },
  paypalAlreadyOnboarded: {
    id: 'error.paypalAlreadyOnboarded',
    defaultMessage: 'You have already completed the PayPal onboarding process',
  },
  photosPermissions: {
    id: 'error.photosPermissions',
    defaultMessage: 'Photos access is off',
  },
  wrongLoginData: {
    id: 'error.wrongLoginData',
    defaultMessage: 'Email or password is incorrect.',
  },
  errorHasOccurred: {
    id: 'error.errorHasOccurred',
    defaultMessage: 'An error has occurred, please try again.',
  },
  accountExists: {
    id: 'error.accountExists',
    defaultMessage: 'The email you have entered is already in use.',
  },
  noResultsFound: {
    id: 'error.noResultsFound',
    defaultMessage: 'No results found',
  },
  versionAlreadySaved: {
    id: 'error.title.versionAlreadySaved',
    defaultMessage: 'Version Already Saved',
  },
  saveFailed: {
    id: 'error.title.saveFailed',
    defaultMessage: 'Save Failed',
  },
  restoreFailed: {
    id: 'error.title.restoreFailed',
    defaultMessage: 'Restore Failed',
  },
  versionSavedToHistory: {
    id: 'error.versionSavedToHistory',
    defaultMessage: 'No changes were made since the last saved version.',
  },
  versionMatchesCurrentInvoice: {
    id: 'error.versionMatchesCurrentInvoice',
    defaultMessage: 'Version matches current invoice.',
  },
  versionHistoryUnableToSave: {
    id: 'error.versionHistoryUnableToSave',
    defaultMessage: 'Unable to Save',
  },
  versionHistoryUnableToRestore: {
    id: 'error.versionHistoryUnableToRestore',
    defaultMessage: 'Unable to Restore',
  },
  versionHistoryOffline: {
    id: 'error.versionHistoryOffline',
    defaultMessage: 'Your device is currently offline. Please reconnect and try again.',
  },
  versionHistoryManualSaveGenericError: {
    id: 'error.versionHistoryManualSaveGenericError',
    defaultMessage: 'Unable to manually save invoice version. Please try again later.',
  },
  versionHistoryRestoreGenericError: {
    id: 'error.versionHistoryRestoreGenericError',
    defaultMessage: 'Unable to restore version. Please try again later.',
  },
  updateFailed: {
    id: 'error.updateFailed',
    defaultMessage: 'Update failed',
  },
  errorUpdating: {
    id: 'error.errorUpdating',
    defaultMessage: 'Error updating {entity}.',
  },
  repeatedError: {
    id: 'error.repeatedError',
    defaultMessage: 'If you keep seeing this error, please contact support.',
  },
  deviceOffline: {
    id: 'error.deviceOffline',
    defaultMessage: 'Your device is currently offline. Please reconnect and try again.',
  },
  accessRestricted: {
    id: 'error.accessRestricted',
    defaultMessage: 'Access Restricted',
  },
  ineligibleForFeature: {
    id: 'error.ineligibleForFeature',
    defaultMessage: 'You are currently ineligible for this feature.',
  },
  usOnlyError: {
    id: 'error.usOnlyError',
    defaultMessage: 'This feature is only available to users in the United States.',
  },
  alreadyRegisteredError: {
    id: 'error.tarnikAlreadyRegistered',
    defaultMessage:
      'You have already signed up to {feature}. Please access this feature with the original user.',
  },
  tarnikAccountOwnershipError: {
    id: 'error.tarnikAccountOwnershipError',
    defaultMessage: 'This email is associated with a {tarnik} account outside of {fennimar}.',
  },
  docSendInvalidEmailTitle: {
    id: 'error.docSendInvalidEmailTitle',
    defaultMessage: 'Invalid Email',
  },
  docSendInvalidEmailMessage: {
    id: 'error.docSendInvalidEmailMessage',
    defaultMessage: 'Please enter a valid email address',
  },
  docSendDuplicateEmailTitle: {
    id: 'error.docSendDuplicateEmailTitle',
    defaultMessage: 'Duplicate Email',
  },
  docSendDuplicateEmailMessage: {
    id: 'error.docSendDuplicateEmailMessage',
    defaultMessage: 'This email address is already added',
  },
});
