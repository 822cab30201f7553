/** Browsers have no advertising identifier. */
export const getAdvertisingId = async (): Promise<string> => '';

export const requestTrackingPermission = async (): Promise<void> => {};
