// Names of the object store's classes and of their fields, as every client of the account uses them. Clients, items and
// expenses have the same fields there as here.

export const ClientClassName = 'Client';
export const AccountClassName = 'Account';
export const InvoiceClassName = 'Invoice';
export const ItemClassName = 'Item';
export const MsgClassName = 'Msg';
export const PhotoClassName = 'Photo';
export const SettingClassName = 'Setting';
export const ExpenseClassName = 'Expense';

/** Fields of every synced class. */
export const CommonFields = {
  UpdatedAt: 'updatedAt',
  RemoteId: 'remoteId',
  Deleted: 'deleted',
  Updated: 'updated',
  CreatedAt: 'createdAt',
} as const;

export const PInvoiceFields = {
  Items: 'items',
  Photos: 'photos',
  DueDate: 'dueDate',
  TaxAmount: 'taxAmount',
  Subtotal: 'subTotal',
  Total: 'total',
  PoNumber: 'poNumber',
  SentStatus: 'sentStatus',
  CreateDate: 'createDate',
  SignDate: 'signDate',
  Client: 'client',
  InvoiceNo: 'invoiceNo',
  Setting: 'setting',
  DocType: 'docType',
  Signature: 'signature',
  BalanceDue: 'balanceDue',
  Title: 'title',
  InvoiceDate: 'invoiceDate',
  Company: 'company',
  Payments: 'payments',
  PaidDate: 'paidDate',
  Platform: 'platform',
} as const;

export const PMsgFields = {
  Body: 'body',
  To: 'to',
  From: 'from',
  InvoiceRemoteId: 'invoiceRemoteId',
  ReceiptId: 'receiptId',
  SendTime: 'sendTime',
  Status: 'status',
  DocVersion: 'docVersion',
} as const;

export const PPhotoFields = { Url: 'url', Md5: 'md5', Type: 'type' } as const;

export const PSettingFields = {
  ValDec: 'valDec',
  ValNum: 'valNum',
  ValBool: 'valBool',
  ValStr: 'valStr',
  Type: 'type',
} as const;
