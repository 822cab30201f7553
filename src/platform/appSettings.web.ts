/** Browsers keep permissions beside the address and let no page open them. */
export const openAppSettings = async (): Promise<void> => undefined;
