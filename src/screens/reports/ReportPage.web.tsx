import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { ReportPageProps } from './ReportPage.types';

/**
 * A frame tells nobody whether its page came, and shows the browser's own error page instead. So the
 * address is asked first, and framed once it answers.
 */
export function ReportPage({ uri, title, ref, ...handlers }: ReportPageProps) {
  const [loads, setLoads] = useState(0);
  const [answered, setAnswered] = useState<string>();
  useImperativeHandle(ref, () => ({ reload: () => setLoads(count => count + 1) }));
  const latest = useRef(handlers);
  latest.current = handlers;

  // Each load has a frame of its own: a new address in the same one would add to the browser's history.
  const load = `${loads} ${uri}`;
  useEffect(() => {
    const request = new AbortController();
    const ask = async () => {
      latest.current.onLoadStart();
      try {
        const { ok, status } = await fetch(uri, {
          signal: request.signal,
          referrerPolicy: 'no-referrer',
        });
        if (request.signal.aborted) return;
        if (!ok) latest.current.onHttpError(status);
        setAnswered(load);
      } catch {
        if (request.signal.aborted) return;
        latest.current.onError();
        latest.current.onLoadEnd();
      }
    };
    void ask();
    return () => request.abort();
  }, [uri, load]);

  if (answered !== load) return null;
  return (
    <iframe
      key={load}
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
