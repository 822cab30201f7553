// Names of the object store's classes and of their fields, as every client of the account uses them.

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

export const PClientFields = {
  BillingName: 'billingName',
  Email: 'email',
  SecondaryEmail: 'secondaryEmail',
  Phone: 'phone',
  Mobile: 'mobile',
  Fax: 'fax',
  Contact: 'contact',
  BillingAddress1: 'billingAddress1',
  BillingAddress2: 'billingAddress2',
  BillingAddress3: 'billingAddress3',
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

export const PItemFields = {
  Rate: 'rate',
  Unit: 'unit',
  Taxable: 'taxable',
  Code: 'code',
  Description: 'description',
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

export const PExpenseFields = {
  TotalAmount: 'totalAmount',
  TaxAmount: 'taxAmount',
  PurchaseDate: 'purchaseDate',
  Description: 'description',
  MerchantName: 'merchantName',
  PhotoRemoteId: 'photoRemoteId',
  Category: 'category',
  OCR: 'ocr',
} as const;
