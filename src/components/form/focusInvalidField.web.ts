/** Goes to the first field that can be seen to be wrong, once the dialog that asked has given the focus back. */
export function focusInvalidField(): void {
  setTimeout(() => {
    const invalid = document.querySelectorAll<HTMLElement>('[aria-invalid="true"]');
    [...invalid].find(field => field.getClientRects().length > 0)?.focus();
  });
}
