import type { ReactNode } from 'react';
import { Pressable } from 'react-native';
import { Fullscreen, Overlay } from '../containers/containers';
import { Icon } from '../icons/Icon';
import { ModalManager, type ModalType } from './ModalManager';
import { BaseModalContainer, BaseModalIconContainer, BaseModalIconInnerContainer } from './parts';
import { useDialogKeys } from './useDialogKeys';

export interface BaseModalProps {
  children: ReactNode;
  modalType: ModalType;
  onDismiss?: () => void;
  onDismissOutside?: () => void;
  shouldShowCloseIcon?: boolean;
}

/** The frame of the centred cards. The caller mounts it only while it is to be seen. */
export const BaseModal = ({ modalType, ...card }: BaseModalProps) => (
  <ModalManager modalType={modalType}>
    <ModalCard {...card} />
  </ModalManager>
);

function ModalCard({
  children,
  onDismiss,
  onDismissOutside,
  shouldShowCloseIcon,
}: Omit<BaseModalProps, 'modalType'>) {
  const dismiss = onDismissOutside ?? (shouldShowCloseIcon ? onDismiss : undefined);
  const card = useDialogKeys(dismiss, true);
  return (
    <Fullscreen accessibilityViewIsModal>
      <Overlay>
        <Pressable
          testID="base-modal-gray-background"
          accessible={false}
          tabIndex={-1}
          onPress={onDismissOutside}
          style={{ position: 'absolute', inset: 0, cursor: 'auto' }}
        />
        <BaseModalContainer ref={card} role="dialog" aria-modal tabIndex={-1}>
          {shouldShowCloseIcon ? (
            <BaseModalIconContainer>
              <BaseModalIconInnerContainer
                role="button"
                accessibilityLabel="Close"
                onPress={onDismiss}
              >
                <Icon name="close" size={12} color="#111827" testID="base-modal-close-icon" />
              </BaseModalIconInnerContainer>
            </BaseModalIconContainer>
          ) : null}
          {children}
        </BaseModalContainer>
      </Overlay>
    </Fullscreen>
  );
}
