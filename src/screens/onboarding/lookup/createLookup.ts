const TYPING_PAUSE = 500;

/**
 * Searches as somebody types. Only the latest search counts: whatever an earlier one finds comes too late.
 * A search that finds out nothing, as without a network, answers with nothing, and what was found before stays.
 */
export function createLookup<Found>(
  search: (text: string) => Promise<Found | undefined>,
  onFound: (found: Found) => void,
) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let latest = 0;

  const cancel = () => {
    clearTimeout(timer);
    latest += 1;
  };
  const searchNow = async (text: string) => {
    cancel();
    const own = latest;
    const found = await search(text);
    if (found !== undefined && own === latest) onFound(found);
  };
  return {
    cancel,
    searchNow,
    /** Once the user has stopped typing for a moment. */
    searchSoon(text: string) {
      cancel();
      timer = setTimeout(() => void searchNow(text), TYPING_PAUSE);
    },
  };
}
