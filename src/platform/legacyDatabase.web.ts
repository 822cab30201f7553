type Row = Record<string, unknown>;

/** No earlier app ran in a browser. */
export const readLegacyDatabase = async (_name: string, _query: string): Promise<Row[]> => [];
