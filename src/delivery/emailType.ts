/** Why a document is mailed. The backend words the e-mail by it. */
export const EmailType = { Reminder: 'reminder', Invoice: 'invoice' } as const;
export type EmailType = (typeof EmailType)[keyof typeof EmailType];
