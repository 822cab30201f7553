// What the local backend takes from the app to make document pages: see scripts/buildRenderer.mjs.
export {
  getInvoiceBalance,
  getInvoiceSurcharge,
  getNearestUpcomingPayment,
} from '../../src/domain/calculation';
export { numberLocale } from '../../src/domain/numberLocale';
export { settingValueFields } from '../../src/domain/settingKeys';
export {
  getUniversalInvoice,
  publicToUniversalInvoice,
} from '../../src/models/documents/universalInvoice';
export { drawDocumentPage, drawStatement } from '../../src/renderer/page/documentPage';
