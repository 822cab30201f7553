import { Parse } from '../parse';
import {
  getAccountClass,
  getClientClass,
  getExpenseClass,
  getInvoiceClass,
  getItemClass,
  getMsgClass,
  getPhotoClass,
  getSettingClass,
  type ObjectClass,
} from './classes';
import {
  AccountClassName,
  ClientClassName,
  ExpenseClassName,
  InvoiceClassName,
  ItemClassName,
  MsgClassName,
  PhotoClassName,
  SettingClassName,
} from './fields';

/** From now on the client gives objects of this class name as instances of the class. */
function registered<Class extends ObjectClass>(className: string, Class: Class): Class {
  Parse.Object.registerSubclass(className, Class as never);
  return Class;
}

export const PInvoice = registered(InvoiceClassName, getInvoiceClass(Parse));
export const PAccount = registered(AccountClassName, getAccountClass(Parse));
export const PMsg = registered(MsgClassName, getMsgClass(Parse));
export const PPhoto = registered(PhotoClassName, getPhotoClass(Parse));
export const PSetting = registered(SettingClassName, getSettingClass(Parse));
export const PItem = registered(ItemClassName, getItemClass(Parse));
export const PClient = registered(ClientClassName, getClientClass(Parse));
export const PExpense = registered(ExpenseClassName, getExpenseClass(Parse));

const syncedClasses = new Map<string, ObjectClass>([
  [ClientClassName, PClient],
  [InvoiceClassName, PInvoice],
  [ItemClassName, PItem],
  [MsgClassName, PMsg],
  [PhotoClassName, PPhoto],
  [SettingClassName, PSetting],
  [ExpenseClassName, PExpense],
]);

export function getParseClassFromName(className: string): ObjectClass {
  const Class = syncedClasses.get(className);
  if (!Class) throw new Error(`Invalid parse class: ${className}`);
  return Class;
}
