import { defineMessages } from './defineMessages';

/** Trouble with the records kept on the device. */
export const storageMessages = defineMessages({
  unsaved: {
    id: 'storage.unsaved',
    defaultMessage:
      'This device could not store your latest changes. Free up some space, then reload the app. Keep this page open until your changes are synced.',
  },
  unstored: {
    id: 'storage.unstored',
    defaultMessage:
      'This browser does not let the app store data, as in some private windows. Keep this page open until your changes are synced.',
  },
  damaged: {
    id: 'storage.damaged',
    defaultMessage:
      'Some of the data on this device could not be read. It is being loaded from your account again.',
  },
  unavailable: {
    id: 'storage.unavailable',
    defaultMessage:
      'The data on this device could not be opened. Please close the app and open it again.',
  },
});
