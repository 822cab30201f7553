import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { DialogContainer } from '../containers/dialogParts';
import { Fullscreen, Overlay } from '../containers/containers';
import { KeyboardAvoidingWrapper } from '../lists/KeyboardAvoidingWrapper';
import { useDialogKeys } from './useDialogKeys';

interface DialogCardProps {
  children: ReactNode;
  /** What Escape and the phone's back key do. */
  onDismiss: () => void;
  /** What a tap beside the card does. */
  onDismissOutside?: () => void;
  /** The back key then does nothing at all. */
  isBackKeyIdle?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A small dialog over the dimmed screen. Stands inside a `ModalManager`, and has the keyboard while it is there. */
export function DialogCard({
  children,
  onDismiss,
  onDismissOutside,
  isBackKeyIdle,
  style,
}: DialogCardProps) {
  const card = useDialogKeys(onDismiss, isBackKeyIdle);
  return (
    <Fullscreen accessibilityViewIsModal>
      <KeyboardAvoidingWrapper>
        <Overlay>
          <Pressable
            testID="dialog-card-background"
            accessible={false}
            tabIndex={-1}
            onPress={onDismissOutside}
            style={styles.background}
          />
          <DialogContainer ref={card} role="dialog" aria-modal tabIndex={-1} style={style}>
            {children}
          </DialogContainer>
        </Overlay>
      </KeyboardAvoidingWrapper>
    </Fullscreen>
  );
}

const styles = StyleSheet.create({
  background: { ...StyleSheet.absoluteFill, cursor: 'auto' },
});
