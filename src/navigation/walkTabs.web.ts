const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** Left and right move the focus from tab to tab, in each row of them, as readers expect who hear "tab 1 of 3". */
export const walkTabsByArrows = (): void =>
  document.addEventListener('keydown', event => {
    // With another key they are the browser's own, such as its way back.
    const isAlone = !event.altKey && !event.ctrlKey && !event.metaKey;
    const step = isAlone && steps[event.key];
    const tab = event.target instanceof Element && event.target.closest('[role="tab"]');
    const row = tab && tab.closest('[role="tablist"]');
    if (!step || !row) return;
    const tabs = [...row.querySelectorAll<HTMLElement>('[role="tab"]')];
    tabs.at((tabs.indexOf(tab as HTMLElement) + step) % tabs.length)?.focus();
    event.preventDefault();
  });
