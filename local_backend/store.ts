import { existsSync, statSync } from 'node:fs';
import { DatabaseSync, type SQLInputValue, type SQLOutputValue, type StatementSync } from 'node:sqlite';
import { pathToFileURL } from 'node:url';

/** How a value lies in SQLite, which has neither truth values nor lists. */
interface Column<Value> {
  readonly type: 'text' | 'real';
  readonly initial: Value;
  readonly toStored: (value: Value) => string | number | null;
  readonly fromStored: (stored: SQLOutputValue) => Value;
}

export const text: Column<string> = {
  type: 'text',
  initial: '',
  toStored: (value) => value,
  fromStored: (stored) => String(stored),
};

export const number: Column<number> = {
  type: 'real',
  initial: 0,
  toStored: (value) => value,
  fromStored: (stored) => Number(stored),
};

export const flag: Column<boolean> = {
  type: 'real',
  initial: false,
  toStored: (value) => (value ? 1 : 0),
  fromStored: (stored) => Number(stored) === 1,
};

/** One of a few words. */
export function word<Word extends string>(initial: Word): Column<Word> {
  return {
    type: 'text',
    initial,
    toStored: (value) => value,
    fromStored: (stored) => String(stored) as Word,
  };
}

/** A value that may be missing: null until it is set. */
export function optional<Value>(column: Column<Value>): Column<Value | null> {
  return {
    type: column.type,
    initial: null,
    toStored: (value) => (value === null ? null : column.toStored(value)),
    fromStored: (stored) => (stored === null ? null : column.fromStored(stored)),
  };
}

/** A list or an object, kept as JSON text. */
export function json<Value>(initial: Value): Column<Value> {
  return {
    type: 'text',
    initial,
    toStored: (value) => JSON.stringify(value),
    fromStored: (stored) => JSON.parse(String(stored)) as Value,
  };
}

// oxlint-disable-next-line typescript/no-explicit-any -- any column, whatever value it holds
type Columns = Record<string, Column<any>>;

export interface Table<Of extends Columns = Columns> {
  readonly name: string;
  readonly columns: Of;
  readonly indexes: readonly (string | readonly string[])[];
}

export type Row<Of extends Table> = { id: string } & {
  -readonly [Name in keyof Of['columns']]: Of['columns'][Name] extends Column<infer Value> ? Value : never;
};

const allTables: Table[] = [];

/**
 * Declares a table. Each has a text "id" besides the given columns. Stores opened afterwards have it, and a data file
 * from before a column was added gets the column with its initial value.
 */
export function table<Of extends Columns>(
  name: string,
  columns: Of,
  indexes: readonly ((keyof Of & string) | readonly (keyof Of & string)[])[] = [],
): Table<Of> {
  const declared = { name, columns, indexes };
  allTables.push(declared);
  return declared;
}

export class DamagedData extends Error {}
export class MarketInUse extends Error {}

/** What SQLite says of a file that another process has open. */
const inUse = 5;

const codeOf = (failure: unknown): unknown => (failure as { errcode?: number }).errcode;

/** Whether a file is free for a store, or holds one already. What belongs to another program is only read. */
export function canHoldStore(file: string): boolean {
  if (!existsSync(file)) return true;
  const found = statSync(file);
  if (!found.isFile() || found.size === 0) return found.isFile();
  const address = pathToFileURL(file);
  // Otherwise SQLite would leave files of its own beside it.
  if (!existsSync(`${file}-wal`)) address.searchParams.set('immutable', '1');
  const database = new DatabaseSync(address, { readOnly: true });
  try {
    const present = database.prepare(`select name from sqlite_master where type = 'table'`).all();
    const names = new Set(present.map(({ name }) => name));
    // A store of an earlier version may lack some.
    const known = allTables.filter(({ name }) => names.has(name));
    return names.size === 0 || known.length > allTables.length / 2;
  } catch (failure) {
    // Only a store is open for as long as a server runs.
    return codeOf(failure) === inUse;
  } finally {
    database.close();
  }
}

/** Far more than the market's own code has; what members search and filter for makes ever new ones. */
const mostStatements = 500;

export class Store {
  readonly #database: DatabaseSync;
  readonly #statements = new Map<string, StatementSync>();

  /** Throws `MarketInUse` when another process has the file open: two would answer each other's members. */
  constructor(file: string) {
    this.#database = new DatabaseSync(file);
    try {
      this.#database.exec(
        'pragma locking_mode = exclusive; pragma journal_mode = wal; pragma synchronous = normal',
      );
      // Otherwise a damaged place would only be met when somebody asks for what lies there.
      if (this.query('pragma quick_check(1)')[0]?.['quick_check'] !== 'ok') throw new DamagedData();
      // All tables or none: a file with a few would count as another program's.
      this.transaction(() => {
        for (const each of allTables) this.#prepareTable(each);
      });
    } catch (failure) {
      this.#database.close();
      throw codeOf(failure) === inUse ? new MarketInUse() : failure;
    }
  }

  /** Which market has filled the store; 0 when it is from before there were numbers. */
  get marketNumber(): number {
    return Number(this.query('pragma user_version')[0]?.['user_version']);
  }

  set marketNumber(number: number) {
    this.#database.exec(`pragma user_version = ${Math.trunc(number)}`);
  }

  find<Of extends Table>(from: Of, id: string | null | undefined): Row<Of> | undefined {
    return id ? this.first(from, 'id = ?', id) : undefined;
  }

  first<Of extends Table>(from: Of, where: string, ...values: SQLInputValue[]): Row<Of> | undefined {
    return this.select(from, `where ${where} limit 1`, ...values)[0];
  }

  /** The rows of a table; `rest` is what follows "from" in SQL, for instance `where memberId = ? order by name`. */
  select<Of extends Table>(from: Of, rest = '', ...values: SQLInputValue[]): Row<Of>[] {
    const stored = this.query(`select ${from.name}.* from ${from.name} ${rest}`, ...values);
    return stored.map((each) => this.#readRow(from, each));
  }

  /** Any SQL, with the values as SQLite has them. Outside input goes into `values`, never into the text. */
  query(sql: string, ...values: SQLInputValue[]): Record<string, SQLOutputValue>[] {
    return this.#statement(sql).all(...values) as Record<string, SQLOutputValue>[];
  }

  count(from: Table, rest = '', ...values: SQLInputValue[]): number {
    return Number(this.query(`select count(*) as found from ${from.name} ${rest}`, ...values)[0]?.['found']);
  }

  insert<Of extends Table>(into: Of, row: Partial<Row<Of>> & { id: string }): Row<Of> {
    const names = Object.keys(into.columns);
    const whole = Object.fromEntries(
      names.map((name) => [name, (row as Record<string, unknown>)[name] ?? into.columns[name]?.initial]),
    );
    const placeholders = names.map(() => '?').join(', ');
    this.#statement(`insert into ${into.name} (id, ${names.join(', ')}) values (?, ${placeholders})`).run(
      row.id,
      ...names.map((name) => into.columns[name]?.toStored(whole[name]) ?? null),
    );
    return { id: row.id, ...whole } as Row<Of>;
  }

  update<Of extends Table>(into: Of, id: string, changes: Partial<Omit<Row<Of>, 'id'>>): void {
    const names = Object.keys(changes).filter((name) => name in into.columns);
    if (names.length === 0) return;
    this.#statement(
      `update ${into.name} set ${names.map((name) => `${name} = ?`).join(', ')} where id = ?`,
    ).run(
      ...names.map(
        (name) => into.columns[name]?.toStored((changes as Record<string, unknown>)[name]) ?? null,
      ),
      id,
    );
  }

  remove(from: Table, where: string, ...values: SQLInputValue[]): void {
    this.#statement(`delete from ${from.name} where ${where}`).run(...values);
  }

  /** All of it or nothing. */
  transaction<Result>(work: () => Result): Result {
    this.#database.exec('begin immediate');
    try {
      const result = work();
      this.#database.exec('commit');
      return result;
    } catch (failure) {
      // A full disk has undone it already.
      if (this.#database.isTransaction) this.#database.exec('rollback');
      throw failure;
    }
  }

  /** Whether there is something to restore. */
  remembers = false;
  /** The names of the tables that may differ from what is remembered. */
  readonly #written = new Set<string>();

  /** Keeps everything as it is now, in memory, for `restore`. */
  remember(): void {
    this.#database.exec(`attach ':memory:' as remembered`);
    for (const { name } of allTables)
      this.#database.exec(`create table remembered.${name} as select * from main.${name}`);
    this.remembers = true;
    this.#written.clear();
  }

  restore(): void {
    this.transaction(() => {
      for (const name of this.#written)
        this.#database.exec(
          `delete from main.${name}; insert into main.${name} select * from remembered.${name}`,
        );
    });
    this.#written.clear();
  }

  /** Lets the database see how much is where, so that it looks things up in the best order. Call it after filling. */
  takeStock(): void {
    this.#database.exec('analyze');
  }

  close(): void {
    this.#database.close();
  }

  #prepareTable({ name, columns, indexes }: Table): void {
    const present = new Set(this.query(`pragma table_info(${name})`).map((each) => each['name']));
    const missing = Object.entries(columns)
      .filter(([column]) => !present.has(column))
      .map(([column, { type, initial, toStored }]) => {
        const stored = initial === null ? null : toStored(initial);
        const startsWith = typeof stored === 'string' ? `'${stored.replaceAll("'", "''")}'` : String(stored);
        return `${column} ${type} default ${startsWith}`;
      });
    if (present.size === 0)
      this.#database.exec(
        `create table ${name} (${['id text primary key', ...missing].join(', ')}) without rowid`,
      );
    else for (const column of missing) this.#database.exec(`alter table ${name} add column ${column}`);
    for (const index of indexes) {
      const names = typeof index === 'string' ? [index] : index;
      this.#database.exec(
        `create index if not exists ${[name, ...names].join('_')} on ${name} (${names.join(', ')})`,
      );
    }
  }

  #readRow<Of extends Table>(from: Of, stored: Record<string, SQLOutputValue>): Row<Of> {
    const row: Record<string, unknown> = { id: stored['id'] };
    for (const [name, column] of Object.entries(from.columns))
      row[name] = column.fromStored(stored[name] ?? null);
    return row as Row<Of>;
  }

  #statement(sql: string): StatementSync {
    const [, written] = /^(?:insert into|update|delete from) (\w+)/.exec(sql) ?? [];
    if (written) this.#written.add(written);
    const statement = this.#statements.get(sql) ?? this.#database.prepare(sql);
    // The one that was used last stands last.
    this.#statements.delete(sql);
    this.#statements.set(sql, statement);
    const [oldest] = this.#statements.keys();
    if (this.#statements.size > mostStatements && oldest) this.#statements.delete(oldest);
    return statement;
  }
}
