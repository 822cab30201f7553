const GAPS = 24;
const HEIGHT_TO_WIDTH = 1.317;

export interface Device {
  isTablet: boolean;
  isAndroid: boolean;
  isLandscape: boolean;
}

export function getTemplatePreviewWidth(baseWidth: number, device: Device): number {
  if (!device.isTablet) return (baseWidth - GAPS) / 2;
  return (baseWidth - GAPS) / (2 * (device.isLandscape ? 2.8 : 1.2));
}

export const getPreviewDimensions = (width: number) => ({ width, height: width * HEIGHT_TO_WIDTH });

/** In percent, for the page that is laid out for a wide screen. */
export const getScale = (width: number, device: Device): number =>
  device.isAndroid && device.isTablet && device.isLandscape
    ? ((width - 2) * 160) / 916
    : ((width - 2) * 98.5) / 908;

// From the lowest window height on: the thumbnails' base width in window widths.
const factors = [
  { from: 900, suggested: 1.5, list: 0.87 },
  { from: 850, suggested: 1.4, list: 0.835 },
  { from: 800, suggested: 1.3, list: 0.8 },
  { from: 750, suggested: 1.2, list: 0.7 },
  { from: 700, suggested: 1.1, list: 0.66 },
  { from: 0, suggested: 1, list: 0.62 },
];

/** High windows have room for larger thumbnails. */
export function getBaseWidth(
  view: 'suggested' | 'list',
  window: { width: number; height: number },
): number {
  const factor = factors.find(({ from }) => window.height >= from)?.[view] ?? 1;
  return window.width * factor;
}
