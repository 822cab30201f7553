import { paymentChanges } from '../../documents/payments/paymentChanges';
import { attachmentChanges } from './attachmentChanges';
import { clientChanges } from './clientChanges';
import type { ChangeContext } from './context';
import { headChanges } from './headChanges';
import { itemChanges } from './itemChanges';
import { moneyChanges } from './moneyChanges';
import { providerChanges } from './providerChanges';

export type { ChangeContext, EditRouteParams } from './context';

/** Everything that sections and sub-screens can do to the open document. */
export const createChangeHandlers = (context: ChangeContext) => ({
  ...headChanges(context),
  ...clientChanges(context),
  ...itemChanges(context),
  ...moneyChanges(context),
  ...paymentChanges(context),
  ...attachmentChanges(context),
  ...providerChanges(context),
});

export type ChangeHandlers = ReturnType<typeof createChangeHandlers>;
