export * from './emptyLists';
export { InvoiceRow } from './InvoiceRow';
export { KeyboardAvoidingWrapper } from './KeyboardAvoidingWrapper';
export { ListHeader } from './ListHeader';
export { NavBar, Title } from './NavBar';
