/** Starts this tab anew when another one has stored a value that this one doesn't know. */
export function reloadOnChangeInOtherTab(key: string, isKnown: (value: string) => boolean): void {
  window.addEventListener('storage', ({ key: changed, newValue }) => {
    if (changed === key && !isKnown(newValue ?? '')) location.reload();
  });
}
