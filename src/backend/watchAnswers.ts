import { isSessionExpiredError } from './errors';
import { Parse } from './parse';
import { noteArrival } from './withTimeout';

type Ask = (method: string, url: string, data: unknown, ...more: never[]) => Promise<unknown>;

const tokenIn = (data: unknown): string | undefined =>
  typeof data === 'string' ? JSON.parse(data)._SessionToken : undefined;

/** Tells of each session that the object store refuses, by the token that the refused call itself was made with. */
export function watchAnswers(onRefused: (token: string | undefined) => Promise<void>): void {
  const controller = Parse.CoreManager.getRESTController() as unknown as { ajax: Ask };
  const ask = controller.ajax;
  controller.ajax = async (method, url, data, ...more) => {
    try {
      const answer = await ask(method, url, data, ...more);
      noteArrival();
      return answer;
    } catch (error) {
      // Nobody waits: a sync under way would keep other tabs from theirs.
      if (isSessionExpiredError(error)) void onRefused(tokenIn(data));
      throw error;
    }
  };
}
