/** In a browser the page's own address says where to go; the navigators read it. */
export const incomingLinks = {
  listen: (_onLink: (event: { url: string }) => unknown) => () => undefined,
  getInitial: async (): Promise<string | null> => null,
};
