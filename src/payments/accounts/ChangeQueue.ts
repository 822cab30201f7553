import { turns } from '../../platform/turns';
import { holdToAccount } from './thisAccount';

/**
 * What a payment service keeps and the app changes. Changes run one after another, in the order in which they were
 * asked for, and an answer never undoes a change that was asked for after it.
 */
export class ChangeQueue {
  private readonly inTurn = turns(1);
  private changes = 0;
  private questions = 0;
  private readonly answered = new WeakMap<() => unknown, number>();

  /** The work has to ask the service itself: `read` would wait for it. */
  change<Result>(work: () => Promise<Result>): Promise<Result> {
    this.changes += 1;
    return this.inTurn(holdToAccount(work));
  }

  /** Asks again when a change or a later answer to the same question has come in between. */
  async read<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
    for (;;) {
      await this.inTurn(async () => undefined);
      const { changes } = this;
      const question = ++this.questions;
      const answer = await ask();
      if (changes === this.changes && question > (this.answered.get(ask) ?? 0)) {
        this.answered.set(ask, question);
        return answer;
      }
    }
  }
}

/** The user's accounts with the providers, and the methods that all documents offer. */
export const accountQueue = new ChangeQueue();

const ofDocuments = new Map<string, ChangeQueue>();

/** The methods that one document offers. */
export function documentQueue(remoteId: string): ChangeQueue {
  const queue = ofDocuments.get(remoteId) ?? new ChangeQueue();
  ofDocuments.set(remoteId, queue);
  return queue;
}
