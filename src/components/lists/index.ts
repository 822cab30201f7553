export * from './emptyLists';
export { InvoiceRow } from './InvoiceRow';
export { KeyboardAvoidingWrapper } from './KeyboardAvoidingWrapper';
export { LongList } from './LongList';
export type { LongListHandle, LongListProps, Rows } from './LongList.types';
export { ListHeader } from './ListHeader';
export { NavBar, Title } from './NavBar';
