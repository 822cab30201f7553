import type { TarnikWebViewProps } from './TarnikWebView.types';
import { useTellWhenClosed } from './useTellWhenClosed';

/** Browsers let nobody run a script in another's page, so there the user may have to sign in. */
export function TarnikWebView({ url }: TarnikWebViewProps) {
  useTellWhenClosed();
  return (
    <iframe
      data-testid="tarnikWebView"
      title="Velmora Tarnik"
      src={url}
      sandbox="allow-scripts allow-same-origin allow-forms allow-popups"
      style={{ flex: 1, border: 0 }}
    />
  );
}
