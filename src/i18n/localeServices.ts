type SettingEntry = { name: string; value: string | number };

/** What the locale store needs from the areas above it. */
export type LocaleServices = {
  getSetting(key: string): unknown;
  setSettings(entries: SettingEntry[]): Promise<unknown>;
  trackEvent(event: { name: string; meta: Record<string, unknown> }): unknown;
  updateChatUser(attributes: { languageOverride: string }): Promise<unknown>;
  logError(error: unknown, category: string): unknown;
};

let services: LocaleServices = {
  getSetting: () => undefined,
  setSettings: async () => undefined,
  trackEvent: () => undefined,
  updateChatUser: async () => undefined,
  logError: error => console.warn(error),
};

export const localeServices = (): LocaleServices => services;

/** Called once by the start-up, before the first screen. */
export function provideLocaleServices(provided: LocaleServices): void {
  services = provided;
}
