// The one place from which the backend's object format is used.
export * from '../paymentFunctions';
export { isParseInvoice } from './classes';
export * from './clients';
export { createParseInvoiceJsonFromRealmInvoice } from './documentFields';
export * from './documents';
export * from './expenses';
export * from './fetch';
export * from './fields';
export * from './items';
export * from './messages';
export { removeNilProperties } from '../../domain/nilProperties';
export * from './photos';
export * from './registry';
export * from './settings';
export { setOrUnset } from './writing';
