/** How often each field was typed into while a document is open; never what was typed. */
export interface KeystrokeMeta {
  remoteId: string | undefined;
  fields: { name: string; keystrokes: number; charlength: number }[];
}

let documentId: string | undefined;
const counts = new Map<string, { keystrokes: number; charlength: number }>();

export const clearKeystrokeData = (): void => counts.clear();

/** Starts counting for a document that was opened. */
export function setKeystrokeInvoice(remoteId: string): void {
  documentId = remoteId;
  clearKeystrokeData();
}

export function clearKeystrokeInvoice(): void {
  documentId = undefined;
}

export const shouldLogKeystrokeEvent = (): boolean => documentId !== undefined && counts.size > 0;

export function addKeystroke(field: string | undefined, charlength: number): void {
  if (!field || documentId === undefined) return;
  counts.set(field, { keystrokes: (counts.get(field)?.keystrokes ?? 0) + 1, charlength });
}

export const getKeystrokeMeta = (): KeystrokeMeta => ({
  remoteId: documentId,
  fields: [...counts].map(([name, count]) => ({ name, ...count })),
});
