import { makeAutoObservable } from 'mobx';

export class NetworkingStore {
  /** Covers the screen while something runs that must not be interrupted. Whoever sets it clears it. */
  isNetworkBlocking = false;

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
}

export const networkingStore = new NetworkingStore();
