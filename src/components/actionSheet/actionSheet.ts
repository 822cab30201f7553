import { createRequestQueue } from '../dialogs/requestQueue';

export interface ActionSheetOptions {
  options: string[];
  title?: string;
  message?: string;
  /** The option that backs out; also the answer when the sheet is dismissed. */
  cancelButtonIndex?: number;
  destructiveButtonIndex?: number | number[];
}

export const actionSheetQueue = createRequestQueue<ActionSheetOptions, number | undefined>();

/**
 * Offers a list of choices and resolves to the index chosen: the cancel button's when the sheet
 * is dismissed, or nothing if it has none.
 */
export function showActionSheet(options: ActionSheetOptions): Promise<number | undefined> {
  return new Promise(resolve => actionSheetQueue.ask(options, resolve));
}

const service = {
  showActionSheet,
  showActionSheetWithOptions(
    options: ActionSheetOptions,
    onChosen: (index: number | undefined) => void | Promise<void>,
  ) {
    actionSheetQueue.ask(options, index => void onChosen(index));
  },
};

export const useActionSheet = () => service;
