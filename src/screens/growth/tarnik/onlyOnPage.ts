/** The web view runs its script on every page that opens in it. This one is for the first page's site alone. */
export const onlyOnPage = (url: string, script = ''): string =>
  `if (location.origin === new URL(${JSON.stringify(url)}).origin) {\n${script}\n}\ntrue;`;
