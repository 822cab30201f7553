import { openUrlWithBrowser } from './openUrl';
import { storePage } from './storePage';

export const rateInStore = (): Promise<void> => openUrlWithBrowser(storePage());
