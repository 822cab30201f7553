import { followPayments } from '../loadPayments';
import type { StoredObject } from '../records/classes';
import { isParseInvoice } from '../records/classes';
import { createClientFromParseClient, createParseClientFromClient } from '../records/clients';
import { createInvoiceFromParseInvoice, createParseInvoiceFromInvoice } from '../records/documents';
import { createExpenseFromParseExpense, createParseExpenseFromExpense } from '../records/expenses';
import {
  ClientClassName,
  ExpenseClassName,
  InvoiceClassName,
  ItemClassName,
  MsgClassName,
  SettingClassName,
} from '../records/fields';
import { createItemFromParseItem, createParseItemFromItem } from '../records/items';
import { createMsgFromParseMsg, createParseMsgFromMsg } from '../records/messages';
import { removeNilProperties } from '../../domain/nilProperties';
import { createParseSettingFromSetting, createSettingFromParseSetting } from '../records/settings';
import { logError } from '../../diagnostics/logError';
import { DocTypes } from '../../domain';
import { handleNewMsg, handleSignedEstimate } from './syncedRecords';
import {
  RClient,
  RExpense,
  RInvoice,
  RItem,
  RMsg,
  RSetting,
  type RecordType,
  removeObjectPrototype,
} from '../../models/database';

type Maybe<T> = T | null | undefined;

/** How the records of one table travel to the server and back. */
export interface SyncedModel<T extends object> {
  type: RecordType<T>;
  ParseClassName: string;
  /** The server's object with the local fields set, or a new one. */
  updateParseFromRealm(
    local: T,
    object?: Maybe<StoredObject>,
  ): Maybe<StoredObject> | Promise<Maybe<StoredObject>>;
  /** The record to store: the server's fields over the local copy. */
  updateRealmFromParse(local: Maybe<T>, object: Maybe<StoredObject>): Promise<T | undefined>;
}

type Pushes<T> = (record: Partial<T>, object?: StoredObject | null) => StoredObject;
type Pulls<T> = (object: StoredObject, base: Partial<T>) => T;

function syncedModel<T extends object, C extends string>(
  type: RecordType<T, C>,
  ParseClassName: string,
  push: Pushes<T>,
  pull: Pulls<T>,
  afterPull?: (record: T) => Promise<void>,
): SyncedModel<T> {
  return {
    type: type as unknown as RecordType<T>,
    ParseClassName,
    updateParseFromRealm: (local, object) => push(removeNilProperties(local), object),
    async updateRealmFromParse(local, object) {
      if (!object) return undefined;
      const record = pull(object, local ? removeObjectPrototype(local) : {});
      const { updatedAt } = (local ?? {}) as Partial<RClient>;
      try {
        // Its own save comes back to a device too, and is no news.
        if (!updatedAt || updatedAt.getTime() !== object.updatedAt?.getTime())
          await afterPull?.(record);
      } catch (error) {
        // A notice that can't be shown must not keep the record from being stored.
        void logError(error, 'notification', { table: type.name });
      }
      return record;
    },
  };
}

const documents = syncedModel(
  RInvoice,
  InvoiceClassName,
  createParseInvoiceFromInvoice,
  createInvoiceFromParseInvoice,
  async document => {
    const isSigned = document.setting?.estimateSignedAt;
    if (document.docType === DocTypes.DOCTYPE_ESTIMATE && isSigned) {
      await handleSignedEstimate(document);
    }
    await followPayments(document);
  },
);

export const invoiceModel: SyncedModel<RInvoice> = {
  ...documents,
  updateParseFromRealm: (local, object) =>
    object && !isParseInvoice(object) ? undefined : documents.updateParseFromRealm(local, object),
  updateRealmFromParse: async (local, object) =>
    isParseInvoice(object) ? documents.updateRealmFromParse(local, object) : undefined,
};

export const settingModel = syncedModel(
  RSetting,
  SettingClassName,
  createParseSettingFromSetting,
  createSettingFromParseSetting,
);

export const clientModel = syncedModel(
  RClient,
  ClientClassName,
  createParseClientFromClient,
  createClientFromParseClient,
);

export const itemModel = syncedModel(
  RItem,
  ItemClassName,
  createParseItemFromItem,
  createItemFromParseItem,
);

/** The new message's handler runs before the message is stored. */
export const msgModel = syncedModel(
  RMsg,
  MsgClassName,
  createParseMsgFromMsg,
  createMsgFromParseMsg,
  handleNewMsg,
);

export const expenseModel = syncedModel(
  RExpense,
  ExpenseClassName,
  createParseExpenseFromExpense,
  createExpenseFromParseExpense,
);
