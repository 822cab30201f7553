/** How this device sends text messages. */
export interface TextMessages {
  canSend(): Promise<boolean>;
  /** The app to text with; nothing when the user was asked and chose none. */
  chooseApp(documentNumber: string): Promise<string | undefined>;
  /** Opens the app with the text written. The user sends it there, or not. */
  write(app: string, text: string, number?: string): Promise<void>;
}
