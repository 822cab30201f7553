/** Gives `inTurn(key, work)`, which does all work of one key one after the other. */
export function createTurns() {
  const last = new Map();
  return async (key, work) => {
    const turn = Promise.resolve(last.get(key)).then(work, work);
    last.set(key, turn);
    try {
      return await turn;
    } finally {
      if (last.get(key) === turn) last.delete(key);
    }
  };
}
