import { defineMessages } from './defineMessages';

/** What picking photos has to say. Not part of allMessages. */
export const photoMessages = defineMessages({
  mostPhotos: {
    id: 'app.mostPhotos',
    defaultMessage: 'You can add up to {max} photos at a time.',
  },
  unreadable: {
    id: 'app.unreadablePicture',
    defaultMessage: "This file can't be opened as a picture. Please choose a JPG or PNG file.",
  },
});
