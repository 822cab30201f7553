import { makeAutoObservable, runInAction } from 'mobx';
import { AsyncStorageKeys } from '../config/keys';
import type { RInvoiceItem } from '../models/database';
import { keyValueStore } from '../platform/keyValue';
import { onAccountLeft } from './accountEvents';

type PricedLine = Pick<RInvoiceItem, 'remoteId' | 'rate'>;
interface MarkUp {
  before: number;
  after: number;
}

/** Enough for the documents that are still worked on. */
const mostLines = 1000;

/**
 * Which lines carry the payment fees already, so that nobody adds fees to the fees. A line whose price was changed
 * since counts as one without.
 */
class MarkedUpPrices {
  private markUps = new Map<string, MarkUp>();

  constructor() {
    makeAutoObservable(this);
    onAccountLeft(() => this.markUps.clear());
  }

  /** Brings back what this device knew when the app ended. */
  async load(): Promise<void> {
    const stored = await keyValueStore.getItem(AsyncStorageKeys.MARKED_UP_PRICES);
    runInAction(() => {
      this.markUps = new Map([...JSON.parse(stored ?? '[]'), ...this.markUps]);
    });
  }

  priceWithoutFees(line: PricedLine) {
    return this.find(line)?.before ?? line.rate;
  }

  /** Every line that costs something carries the fees. */
  isOn(lines: readonly PricedLine[]): boolean {
    const priced = lines.filter(({ rate }) => rate);
    return priced.length > 0 && priced.every(line => this.find(line));
  }

  isOnSome(lines: readonly PricedLine[]): boolean {
    return lines.some(line => this.find(line));
  }

  remember(raised: readonly (readonly [lineId: string, markUp: MarkUp])[]): void {
    this.markUps = new Map([...this.markUps, ...raised].slice(-mostLines));
    const text = JSON.stringify([...this.markUps]);
    void keyValueStore.setItem(AsyncStorageKeys.MARKED_UP_PRICES, text).catch(() => undefined);
  }

  /** The lines of a copied document carry the fees of those that they were made from. */
  async passOn(lines: readonly PricedLine[], copies: readonly PricedLine[]): Promise<void> {
    await this.load();
    const markUps = lines.map(line => this.find(line));
    this.remember(
      copies.flatMap(({ remoteId }, place) => {
        const markUp = markUps[place];
        return markUp ? [[remoteId, markUp] as const] : [];
      }),
    );
  }

  private find({ remoteId, rate }: PricedLine): MarkUp | undefined {
    const markUp = this.markUps.get(remoteId);
    return markUp?.after === rate ? markUp : undefined;
  }
}

export const markedUpPrices = new MarkedUpPrices();
