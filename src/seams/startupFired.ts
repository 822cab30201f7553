let open: () => void;

/** Resolves when the first "startup" call of this process has ended, well or not. */
export const startupFired = new Promise<void>(resolve => {
  open = resolve;
});

export const markStartupFired = () => open();
