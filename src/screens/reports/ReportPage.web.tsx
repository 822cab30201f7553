import { useEffect, useRef, useState } from 'react';
import type { ReportPageProps } from './ReportPage.types';

/**
 * A frame tells nobody whether its page came, and shows the browser's own error page instead. So the
 * page is fetched here, and the frame gets its text.
 */
export function ReportPage({ uri, title, ...handlers }: ReportPageProps) {
  const [loaded, setLoaded] = useState<{ uri: string; html: string }>();
  const latest = useRef(handlers);
  latest.current = handlers;

  useEffect(() => {
    const request = new AbortController();
    const load = async () => {
      latest.current.onLoadStart();
      try {
        const reply = await fetch(uri, { signal: request.signal, referrerPolicy: 'no-referrer' });
        const html = await reply.text();
        if (request.signal.aborted) return;
        if (!reply.ok) latest.current.onHttpError(reply.status);
        setLoaded({ uri, html });
      } catch {
        if (request.signal.aborted) return;
        latest.current.onError();
        latest.current.onLoadEnd();
      }
    };
    void load();
    return () => request.abort();
  }, [uri]);

  if (loaded?.uri !== uri) return null;
  return (
    <iframe
      // A frame that changes its page adds to the browser's history.
      key={uri}
      srcDoc={loaded.html}
      title={title}
      data-testid="reportsWebView"
      referrerPolicy="no-referrer"
      // Whatever the page does, it can't lead the app itself away, nor read what the app keeps.
      sandbox="allow-scripts allow-forms allow-popups allow-downloads"
      onLoad={() => latest.current.onLoadEnd()}
      style={{ border: 0, flex: 1, width: '100%' }}
    />
  );
}
