import type { Driver, SqlValue } from '../../src/models/database/driver';

interface Row {
  rid: number;
  key: string;
  unpushed: number;
  json: string;
}

/** A file as it stands between two steps of a story: one row for each table. Never changed, so stories can share it. */
export type File = Readonly<Record<string, Row>>;

/** The few statements that the record store needs to keep one record of a type, without an SQL engine. */
export function memoryDriver(signature: string) {
  let rows: File = {};
  let before = rows;
  const change = (table: string, row: Partial<Row>) => {
    const known = rows[table] ?? { rid: 1, key: '', unpushed: 0, json: '' };
    rows = { ...rows, [table]: { ...known, ...row } };
  };
  const driver: Driver = {
    exec(sql) {
      if (sql.startsWith('BEGIN')) before = rows;
      else if (sql === 'ROLLBACK') rows = before;
      else if (!/^(COMMIT|CREATE|PRAGMA)/.test(sql)) throw new Error(`Unknown: ${sql}`);
    },
    run(sql, values) {
      const [, table] = /^INSERT OR REPLACE INTO (\w+)_j\(/.exec(sql) ?? [];
      if (!table) throw new Error(`Unknown: ${sql}`);
      change(table, { json: values[1] as string });
    },
    all(sql, [first, key, unpushed]): SqlValue[][] {
      const [, made] = /^INSERT INTO (\w+)\(rid/.exec(sql) ?? [];
      if (made) {
        change(made, { key: key as string, unpushed: unpushed as number });
        return [[1]];
      }
      const [, asked] = /^SELECT rid, \(.* FROM (\w+) n WHERE remoteId = \?$/.exec(sql) ?? [];
      if (asked) return rows[asked]?.key === first ? [[1, rows[asked]!.json]] : [];
      const [, left, state] = /^SELECT remoteId FROM (\w+) WHERE unpushed = (\d)$/.exec(sql) ?? [];
      if (left) return rows[left]?.unpushed === Number(state) ? [[rows[left].key]] : [];
      if (sql === 'PRAGMA user_version') return [[1]];
      if (sql === 'SELECT signature FROM about') return [[signature]];
      throw new Error(`Unknown: ${sql}`);
    },
    close: () => undefined,
  };
  return {
    driver,
    file: () => rows,
    load(file: File) {
      rows = file;
    },
  };
}
