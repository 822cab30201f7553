// Every class of the object store, with its fields, indexes and rights.

const text = { type: 'String' };
const number = { type: 'Number' };
const flag = { type: 'Boolean' };
const date = { type: 'Date' };
const list = { type: 'Array' };
const record = { type: 'Object' };
const account = { type: 'Pointer', targetClass: 'Account' };

/** The fields that every synced record has. */
const common = { remoteId: text, updated: number, deleted: flag, account };

/** Classes whose objects each belong to one account, and which its devices read and write. */
const ownedFields = {
  Client: {
    billingName: text,
    email: text,
    secondaryEmail: text,
    phone: text,
    mobile: text,
    fax: text,
    contact: text,
    billingAddress1: text,
    billingAddress2: text,
    billingAddress3: text,
    notes: text,
    zip: text,
    city: text,
    name: text,
    website: text,
  },
  Invoice: {
    createDate: date,
    docType: number,
    platform: text,
    invoiceNo: text,
    invoiceDate: text,
    dueDate: text,
    paidDate: text,
    poNumber: text,
    title: text,
    signature: text,
    signDate: text,
    taxAmount: number,
    subTotal: number,
    total: number,
    balanceDue: number,
    partialPayment: record,
    setting: record,
    client: record,
    company: record,
    sentStatus: record,
    items: list,
    photos: list,
    payments: list,
  },
  Item: { rate: number, unit: text, taxable: flag, code: text, description: text },
  Msg: {
    body: text,
    to: text,
    from: text,
    invoiceRemoteId: text,
    receiptId: text,
    sendTime: number,
    status: record,
    docVersion: record,
  },
  Photo: { url: text, md5: text, type: number },
  Setting: { type: text, valStr: text, valNum: number, valDec: number, valBool: flag },
  Expense: {
    totalAmount: number,
    taxAmount: number,
    purchaseDate: text,
    description: text,
    merchantName: text,
    photoRemoteId: text,
    category: text,
    ocr: record,
  },
};

export const ownedClasses = Object.keys(ownedFields);

const signedIn = { requiresAuthentication: true };
const ownerRights = {
  find: signedIn,
  count: signedIn,
  get: signedIn,
  create: signedIn,
  update: signedIn,
  delete: signedIn,
  addField: {},
  protectedFields: {},
};
const readOnlyRights = { ...ownerRights, create: {}, update: {}, delete: {} };
const serverOnlyRights = {
  find: {},
  count: {},
  get: {},
  create: {},
  update: {},
  delete: {},
  addField: {},
  protectedFields: {},
};

// Index names are shared by all classes of the database, so each carries its class.
const syncIndexes = className => ({
  [`${className}_remoteId`]: { remoteId: 1 },
  [`${className}_updatedAt`]: { updatedAt: 1, objectId: 1 },
});

export const definitions = [
  {
    className: '_User',
    fields: { account, countryCode: text, onboardingCompleted: flag },
    // Accounts are made by the API alone, which also gives each its "Account" object.
    classLevelPermissions: { ...ownerRights, create: {}, delete: {} },
  },
  {
    className: 'Account',
    fields: { abtests: record, timeZone: text, locale: text },
    classLevelPermissions: readOnlyRights,
  },
  ...Object.entries(ownedFields).map(([className, fields]) => ({
    className,
    fields: { ...common, ...fields },
    indexes: syncIndexes(className),
    classLevelPermissions: ownerRights,
  })),
  {
    // Payment records; devices reach them through the cloud functions only.
    className: 'Payment',
    fields: {
      ...common,
      invoiceRemoteId: text,
      amount: number,
      date,
      notes: text,
      method: text,
      provider: text,
      transactionId: text,
      payerObj: record,
      surcharge: number,
      paymentType: number,
      paymentMode: number,
      paymentValue: number,
      dueDate: date,
      paymentTriggeredDate: date,
      label: text,
    },
    indexes: { Payment_invoice: { invoiceRemoteId: 1 } },
    classLevelPermissions: serverOnlyRights,
  },
  {
    className: 'DocVersion',
    fields: { ...common, invoiceRemoteId: text, hash: text, document: record },
    indexes: { DocVersion_invoice: { invoiceRemoteId: 1 } },
    classLevelPermissions: serverOnlyRights,
  },
  {
    className: 'Consent',
    fields: {
      account,
      consentType: text,
      consentValue: text,
      consentStatus: text,
      consentMessage: text,
    },
    classLevelPermissions: serverOnlyRights,
  },
];
