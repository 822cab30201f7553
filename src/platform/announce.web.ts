function createRegion(): HTMLElement {
  const region = document.createElement('div');
  region.setAttribute('aria-live', 'polite');
  // Out of sight, but not hidden from screen readers.
  region.style.cssText = 'position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  return document.body.appendChild(region);
}

let known: HTMLElement | undefined;

/** Lets a screen reader say it once it has said what it is at. */
export function announce(text: string): void {
  known ??= createRegion();
  const region = known;
  region.textContent = '';
  // Only a change of a region that has been there is read out.
  setTimeout(() => {
    region.textContent = text;
  }, 50);
}
