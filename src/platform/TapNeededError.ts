/** A browser opens its share sheet only within seconds after a tap, which a slow download outlasts. */
export class TapNeededError extends Error {
  constructor(readonly fileName: string) {
    super('The share sheet needs another tap');
  }
}
