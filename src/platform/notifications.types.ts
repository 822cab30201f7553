export interface Notice {
  /** What kind of notice it is. */
  id: string;
  /** Notices of one kind about different things stand beside each other; about the same thing the latest stays. */
  tag?: string;
  title?: string;
  message: string;
  color: string;
  /** Comes back when the user taps the notice. */
  data?: Record<string, unknown>;
}

export interface ReceivedNotification {
  /** The kind, for a notice that this app has shown. */
  id?: string;
  /** What the notice or the backend's message carries. */
  data?: Record<string, unknown>;
  wasTapped: boolean;
}

export interface NotificationHandlers {
  onRegister: (token: string) => unknown;
  onNotification: (notification: ReceivedNotification) => unknown;
}

/** The device's notifications. Nothing of it asks the user for permission. */
export interface DeviceNotifications {
  configure(handlers: NotificationHandlers): void;
  show(notice: Notice): Promise<void>;
  cancelAll(): Promise<void>;
}
