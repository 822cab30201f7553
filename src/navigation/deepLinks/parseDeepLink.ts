export interface DeepLink {
  route: string;
  origin: string;
  remoteId: string;
}

function readable(text: string): string {
  try {
    return decodeURIComponent(text.replaceAll('+', ' '));
  } catch {
    return '';
  }
}

/**
 * What a link of the app's own scheme asks for. Phones' URL parsers know web addresses only: they leave the letters
 * of such a host as they are, or don't find it.
 */
export function parseDeepLink(url: string): DeepLink | undefined {
  const [, route, query = ''] = /^fennimar:\/\/([^/?#]*)[^?#]*(?:\?([^#]*))?/i.exec(url) ?? [];
  if (route === undefined) return undefined;
  const parameters = new Map(
    query.split('&').map(pair => {
      const [name = '', ...value] = pair.split('=');
      return [readable(name), readable(value.join('='))];
    }),
  );
  return {
    route: route.toLowerCase(),
    origin: parameters.get('origin') ?? '',
    remoteId: parameters.get('remoteId') ?? '',
  };
}
