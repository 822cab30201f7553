export { type ActionSheetOptions, showActionSheet, useActionSheet } from './actionSheet';
export { offerDeletion } from './offerDeletion';
