/** What the rest of the server knows of a database: transactions and parameterised statements. */
export interface Database {
  /**
   * Runs the work past all rights: what somebody asks for belongs in `asCaller`. It is one transaction, committed when
   * the work returns, rolled back when it throws. It ends early when whoever asked is gone, which only reads should
   * do: a change that arrived is saved.
   */
  asServer<T>(work: (query: Query) => Promise<T>, gone?: AbortSignal): Promise<T>
  /** The same while no other transaction runs: for changes to the tables and rules that all stand on. */
  alone<T>(work: (query: Query) => Promise<T>): Promise<T>
  close(): Promise<void>
}

/** Values are always parameters. Dates, timestamps and numbers of arbitrary size arrive as text. */
export interface Query {
  <Row>(text: string, values?: readonly unknown[]): Promise<Row[]>
  /** Several statements at once, without parameters: for migrations. */
  script(text: string): Promise<void>
}

/** The database can't be reached or can't go on. Nothing is wrong with what was asked. */
export class DatabaseUnavailable extends Error {
  override name = 'DatabaseUnavailable'

  constructor(
    message: string,
    /** In the words of Postgres: the connection failed, or the disk is full. */
    readonly code: '08006' | '53100',
    cause?: unknown,
  ) {
    super(message, { cause })
    // Everybody meets it until it is over: a line of the log each is enough.
    this.stack = `${this.constructor.name}: ${message}`
  }
}

/** Readers for the types that keep every digit only as text: a revision without its microseconds never matches. */
export const asText: Record<number, (value: string) => string> = Object.fromEntries(
  [20, 1082, 1083, 1114, 1184, 1266, 1700].map((type) => [type, String]),
)
