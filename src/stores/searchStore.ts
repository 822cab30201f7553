import { makeAutoObservable } from 'mobx';

/** Invoices and estimates share one search. */
export const SearchModel = { Invoice: 'invoice', Client: 'client', Item: 'item' } as const;
export type SearchModel = (typeof SearchModel)[keyof typeof SearchModel];

type Search = {
  /** The search row stands in the header instead of the search button. */
  show: boolean;
  query: string;
  /** The user is typing. */
  isSearching: boolean;
};

const noSearch = (): Record<SearchModel, Search> => ({
  invoice: { show: false, query: '', isSearching: false },
  client: { show: false, query: '', isSearching: false },
  item: { show: false, query: '', isSearching: false },
});

export class SearchStore {
  search = noSearch();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  changeSearchQuery(model: SearchModel, text: string): void {
    this.search[model].isSearching = true;
    this.search[model].query = text.replaceAll('\\', '');
  }

  toggleShowSearch(model: SearchModel): void {
    this.setShowSearch(model, !this.search[model].show);
  }

  setShowSearch(model: SearchModel, show: boolean): void {
    this.search[model].show = show;
    if (!show) this.stopSearching(model);
  }

  stopSearching(model: SearchModel): void {
    this.search[model].isSearching = false;
  }

  clearSearch(): void {
    this.search = noSearch();
  }
}

export const searchStore = new SearchStore();
