import { makeAutoObservable } from 'mobx';

export class NetworkingStore {
  /** Covers the screen while something runs that must not be interrupted. Whoever sets it clears it. */
  isNetworkBlocking = false;
  /** Takes the cover away, where the user may change their mind. */
  callOff: (() => void) | undefined = undefined;

  constructor() {
    makeAutoObservable(this);
  }

  setNetworkBlocking(isBlocking: boolean): void {
    this.isNetworkBlocking = isBlocking;
  }

  /** Covers the screen for as long as the work takes, whatever comes of it. */
  async blockWhile<Result>(work: () => Promise<Result>): Promise<Result> {
    this.setNetworkBlocking(true);
    try {
      return await work();
    } finally {
      this.setNetworkBlocking(false);
    }
  }

  /**
   * Covers the screen for as long as the work takes or the user waits for it, who is offered to call it off. Then it
   * gives nothing, and the work is told.
   */
  async blockWhileWanted<Result>(
    work: (calledOff: Promise<void>) => Promise<Result>,
  ): Promise<Result | undefined> {
    let isWanted = true;
    const calledOff = new Promise<void>(resolve => {
      this.setCallOff(() => {
        isWanted = false;
        resolve();
      });
    });
    try {
      const result = await this.blockWhile(() => work(calledOff));
      return isWanted ? result : undefined;
    } finally {
      this.setCallOff(undefined);
    }
  }

  private setCallOff(callOff: (() => void) | undefined): void {
    this.callOff = callOff;
  }
}

export const networkingStore = new NetworkingStore();
