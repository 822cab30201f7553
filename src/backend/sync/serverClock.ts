import type { SyncMemory } from './syncMemory';

/** How far this device's clock is ahead of the server's, at least and at most, in milliseconds. */
export interface ClockError {
  least: number;
  most: number;
}

/** Narrows down what is known. A clock that was set anew contradicts it, and then only the news count. */
export function narrowed(known: ClockError | undefined, news: ClockError): ClockError {
  if (!known) return news;
  const both = {
    least: Math.max(known.least, news.least),
    most: Math.min(known.most, news.most),
  };
  return both.least <= both.most ? both : news;
}

/** Clocks tick a little apart, and answers take their time: that is no error. */
const SMALL = 1000;

function correctionFor({ least, most }: ClockError): number {
  const error = Math.round((least + most) / 2);
  return (least <= 0 && most >= 0) || Math.abs(error) < SMALL ? 0 : error;
}

/** Tells the true time of edits on a device whose clock is wrong, from the times in the server's answers. */
export function serverClock(
  memory: Pick<SyncMemory, 'getClockError' | 'setClockError'>,
  now: () => number = Date.now,
) {
  let error: ClockError | undefined;
  let wasAsked = false;
  async function hear(news: ClockError) {
    const next = narrowed(error, news);
    if (next.least === error?.least && next.most === error?.most) return;
    error = next;
    await memory.setClockError(next);
  }
  return {
    now,
    async load() {
      error = await memory.getClockError();
    },
    isKnown: () => error !== undefined,
    wasAsked: () => wasAsked,
    /** Asks the server for its time, which it tells in whole seconds, if at all. */
    async ask(time: () => Promise<number | undefined>) {
      wasAsked = true;
      const askedAt = now();
      const answer = await time();
      if (answer) await hear({ least: askedAt - answer - 1000, most: now() - answer });
    },
    /** What the server's clock showed at least at a time of ours. */
    serverTime: (at: number) => error && at - error.most,
    hear,
    timeOf(updated: Date): Date {
      // Nobody has typed in the future: the clock has been set back since.
      const at = Math.min(updated.getTime(), now());
      return new Date(error ? at - correctionFor(error) : at);
    },
  };
}
