import { useSyncExternalStore } from 'react';

export interface Queued<Request, Answer> {
  id: number;
  request: Request;
  answer: (answer: Answer) => void;
}

/**
 * Questions to the user, shown one after another: a second one waits until the first has its
 * answer, so none is lost. They may be asked before anything is there to show them.
 */
export function createRequestQueue<Request, Answer>() {
  let queue: readonly Queued<Request, Answer>[] = [];
  let lastId = 0;
  const listeners = new Set<() => void>();
  const update = (next: typeof queue) => {
    queue = next;
    for (const listener of listeners) listener();
  };
  const subscribe = (listener: () => void) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  };
  const current = () => queue[0];

  return {
    current,
    useCurrent: () => useSyncExternalStore(subscribe, current, current),
    ask(request: Request, onAnswer: (answer: Answer) => void) {
      lastId += 1;
      const id = lastId;
      const answer = (given: Answer) => {
        // A second tap while the question is closing must not answer twice.
        if (!queue.some(queued => queued.id === id)) return;
        update(queue.filter(queued => queued.id !== id));
        onAnswer(given);
      };
      update([...queue, { id, request, answer }]);
    },
  };
}
