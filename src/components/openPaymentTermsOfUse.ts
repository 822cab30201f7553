import { Env } from '../config/env';
import { openUrlWithBrowser } from '../platform/openUrl';

export const openPaymentTermsOfUse = () => openUrlWithBrowser(`${Env.FM_PROD_URL}/payments-terms`);
