/** By it browsers choose voices, hyphens and the right forms of Chinese characters, and don't offer to translate. */
export function setPageLanguage(locale: string): void {
  document.documentElement.lang = locale;
}
