export { type ActionSheetOptions, showActionSheet, useActionSheet } from './actionSheet';
