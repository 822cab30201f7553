import { lateBound } from './lateBound';

export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  isPreferred?: boolean;
  onPress?: () => void;
}

export interface AlertRequest {
  title: string;
  message?: string;
  buttons?: AlertButton[];
  isDismissable?: boolean;
}

/** Shows an alert from an area below the UI kit. Answered by the kit's alert service. */
export const showAlertSeam = lateBound<(request: AlertRequest) => void>(() => undefined);
export const showAlert = showAlertSeam.call;
