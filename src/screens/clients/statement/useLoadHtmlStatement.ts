import { useEffect, useState } from 'react';
import { syncDespiteLostAnswer } from '../../../backend/sync/engine';
import { syncStore } from '../../../backend/sync/syncStore';
import { logError } from '../../../diagnostics/logError';
import { onNetworkState } from '../../../platform/networkState';

/** Only a refusal says that there is nothing to show. */
export type StatementTrouble = 'refused' | 'failed' | 'offline';

interface Loaded {
  uri: string;
  html: string | null;
  errorMsg: StatementTrouble | null;
}

async function load(uri: string): Promise<Loaded> {
  let errorMsg: StatementTrouble = 'offline';
  try {
    // The backend sums up what it has: without the newest documents, the sum would be wrong.
    await syncDespiteLostAnswer(syncStore);
    const reply = await fetch(uri, { referrerPolicy: 'no-referrer' });
    if (!reply.ok) {
      errorMsg = reply.status < 500 ? 'refused' : 'failed';
      // Never the address: it holds the session.
      throw new Error(`${reply.status}: Error loading client statement`);
    }
    const markup = await reply.text();
    const { getBaseHTML } = await import('../../../renderer');
    return { uri, html: `${getBaseHTML()}${markup}</html>`, errorMsg: null };
  } catch (error) {
    void logError(error, 'preview');
    return { uri, html: null, errorMsg };
  }
}

/** The statement's page at this address. What arrives for an earlier one is dropped. */
export function useLoadHtmlStatement(uri: string) {
  const [loaded, setLoaded] = useState<Loaded>();
  const [attempt, setAttempt] = useState(0);
  useEffect(() => {
    let isCurrent = true;
    void load(uri).then(result => {
      if (isCurrent) setLoaded(result);
    });
    return () => {
      isCurrent = false;
    };
  }, [uri, attempt]);

  const isOffline = loaded?.errorMsg === 'offline';
  useEffect(() => {
    if (!isOffline) return undefined;
    return onNetworkState(isConnected => {
      if (isConnected) setAttempt(count => count + 1);
    });
  }, [isOffline]);

  const isLoading = loaded?.uri !== uri;
  return { html: loaded?.html ?? null, errorMsg: loaded?.errorMsg ?? null, isLoading };
}
