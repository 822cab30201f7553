import { useEffect, useRef } from 'react';
import { useOnceAtATime } from '../../components/onceAtATime';
import { paymentsStore } from '../accounts/paymentsStore';
import type { PromptName } from '../accounts/promptTriggers';

/**
 * What a prompt may still do with itself after it had to wait. The same prompt may have been closed
 * and raised again meanwhile, with another way back and another callback: those are not its own.
 * To be called by a component that is mounted for as long as the prompt is raised.
 */
export function useShowing(name: PromptName) {
  const isUp = useRef(true);
  const oneAtATime = useOnceAtATime((work: () => Promise<void>) => work());
  useEffect(() => {
    isUp.current = true;
    return () => {
      isUp.current = false;
    };
  }, []);

  return {
    isStillUp: () => isUp.current,
    /** Also forgets what the prompt was to do afterwards. */
    close: () => {
      if (isUp.current) paymentsStore.closePrompt(name);
    },
    hide: () => {
      if (isUp.current) paymentsStore.setPromptState(name, false);
    },
    /** A second press does nothing until the first has its answer. */
    oneAtATime,
  };
}
