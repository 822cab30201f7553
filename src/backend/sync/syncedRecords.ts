import type { RInvoice, RMsg } from '../../models/database/records';
import { lateBound } from '../../seams/lateBound';

/** A pulled message: its status goes to its document and may become a notice. Answered by the notifications. */
export const newMsgSeam = lateBound<(message: RMsg) => Promise<void>>(async () => undefined);
export const handleNewMsg = newMsgSeam.call;

/** A pulled estimate that the client has signed. Answered by the notifications. */
export const signedEstimateSeam = lateBound<(estimate: RInvoice) => Promise<void>>(
  async () => undefined,
);
export const handleSignedEstimate = signedEstimateSeam.call;
