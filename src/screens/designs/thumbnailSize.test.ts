import { expect, it } from 'vitest';
import { getBaseWidth, getScale, getTemplatePreviewWidth } from './thumbnailSize';

const phone = { isTablet: false, isAndroid: true, isLandscape: false };
const tablet = { isTablet: true, isAndroid: false, isLandscape: false };
const wideTablet = { ...tablet, isLandscape: true };

it.each([
  [375, phone, 175.5, 18.8213],
  [768, tablet, 310, 33.4119],
  [1024, wideTablet, 178.5714, 19.1545],
  [1024, { ...wideTablet, isAndroid: true }, 178.5714, 30.8422],
])('sizes a thumbnail for %i points on %o', (baseWidth, device, width, scale) => {
  const own = getTemplatePreviewWidth(baseWidth, device);
  expect(own).toBeCloseTo(width, 4);
  expect(getScale(own, device)).toBeCloseTo(scale, 4);
});

it('gives high windows larger thumbnails', () => {
  expect(getBaseWidth('suggested', { width: 100, height: 800 })).toBeCloseTo(130);
  expect(getBaseWidth('list', { width: 100, height: 800 })).toBeCloseTo(80);
  expect(getBaseWidth('list', { width: 100, height: 500 })).toBeCloseTo(62);
});
