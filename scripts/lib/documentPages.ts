// What the local backend takes from the app to make document pages: see scripts/buildRenderer.mjs.
export {
  getUniversalInvoice,
  publicToUniversalInvoice,
} from '../../src/models/documents/universalInvoice';
export { getBaseHTML, ViewType } from '../../src/renderer';
export { drawDocumentPage } from '../../src/renderer/page/documentPage';
