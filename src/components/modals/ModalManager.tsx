import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';
import { Keyboard } from 'react-native';

/** Names one kind of global dialog. */
export type ModalType = string;
export const ModalEnum = { OnlinePaymentPreview: 'OnlinePaymentPreview' } as const;

const NONE: ModalType = 'None';

const ModalManagerContext = createContext({
  modalTypeVisible: NONE,
  setModalTypeVisible: (_type: ModalType): void => undefined,
});

/** Around all global dialogs, so that one of them shows at a time. */
export function ModalManagerContextProvider({ children }: { children: ReactNode }) {
  const [modalTypeVisible, setModalTypeVisible] = useState(NONE);
  const slot = useMemo(() => ({ modalTypeVisible, setModalTypeVisible }), [modalTypeVisible]);
  return <ModalManagerContext.Provider value={slot}>{children}</ModalManagerContext.Provider>;
}

interface ModalManagerProps {
  modalType: ModalType;
  children: ReactNode;
}

/**
 * The gate of a global dialog: draws it while no dialog of another type holds the slot. A dialog
 * mounts its gate when it wants to be seen and unmounts it to close.
 */
export function ModalManager({ modalType, children }: ModalManagerProps) {
  const { modalTypeVisible, setModalTypeVisible } = useContext(ModalManagerContext);
  const isShown = modalTypeVisible === NONE || modalTypeVisible === modalType;

  // Claims once, by what the first drawing saw: of several that arrive together the last wins.
  useEffect(() => {
    if (isShown) {
      Keyboard.dismiss();
      setModalTypeVisible(modalType);
    }
    return () => setModalTypeVisible(NONE);
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, []);

  return isShown ? children : null;
}
