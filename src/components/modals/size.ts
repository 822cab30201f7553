import { Dimensions, Platform } from 'react-native';

// A browser's window may be much narrower than the screen it stands on.
const screenWidth = Dimensions.get(Platform.OS === 'web' ? 'window' : 'screen').width;

/** Callers shrink their paddings and let texts scroll there. */
export const isSmallerDevice = screenWidth <= 375;

const referenceWidth = isSmallerDevice ? screenWidth : 375;
export const cardWidth = referenceWidth - 40;

/** The part of the window that a card may fill, should the window have become narrower. */
export const widestCard = 0.96;

/** Buttons share the card's width without its paddings and the gap between two. */
export const buttonWidth = (count: number, windowWidth: number): number =>
  (Math.min(cardWidth, widestCard * windowWidth) - 48 - (count > 1 ? 10 : 0)) / count;
