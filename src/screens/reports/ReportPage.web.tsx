import { useEffect, useRef, useState } from 'react';
import type { ReportPageProps } from './ReportPage.types';

/**
 * A frame tells nobody whether its page came, and shows the browser's own error page instead. So the backend is
 * asked for that beside it. The page's text handed to the frame would run under the app's rules, without its scripts.
 */
export function ReportPage({ uri, title, ...handlers }: ReportPageProps) {
  const [failedUri, setFailedUri] = useState<string>();
  const latest = useRef(handlers);
  latest.current = handlers;

  useEffect(() => {
    const request = new AbortController();
    const ask = async () => {
      latest.current.onLoadStart();
      try {
        const { ok, status } = await fetch(uri, {
          method: 'HEAD',
          signal: request.signal,
          referrerPolicy: 'no-referrer',
        });
        if (!ok && !request.signal.aborted) latest.current.onHttpError(status);
      } catch {
        if (request.signal.aborted) return;
        setFailedUri(uri);
        latest.current.onError();
        latest.current.onLoadEnd();
      }
    };
    void ask();
    return () => request.abort();
  }, [uri]);

  if (failedUri === uri) return null;
  return (
    <iframe
      // A frame that changes its page adds to the browser's history.
      key={uri}
      src={uri}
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
