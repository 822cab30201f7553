export * from './filterParts';
export { BaseModal, type BaseModalProps } from './BaseModal';
export {
  BaseModalCancelButton,
  BaseModalCancelButtonText,
  type BaseModalCTAProps,
  BaseModalCTAs,
  BaseModalSubmitButton,
  BaseModalSubmitButtonText,
} from './BaseModalCTA';
export { DialogCard } from './DialogCard';
export * from './ModalManager';
export * from './parts';
export { isSmallerDevice } from './size';
