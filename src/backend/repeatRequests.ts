import { Parse } from './parse';

type Request = (method: string, url: string, data: string, ...more: never[]) => Promise<unknown>;

const ATTEMPTS = 5;

/** A server that fails may have done its work all the same: what makes something new must not be made twice. */
const makesSomething = (url: string, data: string) =>
  /\/(batch|classes\/\w+|functions\/\w+|users)$/.test(url) &&
  !/"_method":"(GET|PUT|DELETE)"/.test(data);

/** The server's own trouble, or that of somebody between: no word on the request itself. */
const isServersTrouble = (error: unknown) =>
  error instanceof SyntaxError ||
  (error as { code?: unknown } | null)?.code === Parse.Error.INTERNAL_SERVER_ERROR;

const pause = (attempt: number) =>
  new Promise(resolve => setTimeout(resolve, Math.random() * 125 * 2 ** attempt));

let known: Request | undefined;

/** Asks again when the server fails, as the client itself does, but not for what could then be there twice. */
export function repeatOnlyHarmlessRequests(): void {
  Parse.CoreManager.set('REQUEST_ATTEMPT_LIMIT', 1);
  const controller = Parse.CoreManager.getRESTController() as unknown as { ajax: Request };
  const askOnce = (known ??= controller.ajax);
  controller.ajax = async (method, url, data, ...more) => {
    for (let attempt = 1; ; attempt += 1) {
      try {
        return await askOnce(method, url, data, ...more);
      } catch (error) {
        if (attempt === ATTEMPTS || makesSomething(url, data) || !isServersTrouble(error))
          throw error;
        await pause(attempt);
      }
    }
  };
}
