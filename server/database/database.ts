/** What the rest of the server knows of a database: transactions and parameterised statements. */
export interface Database {
  /** Runs the work in one transaction: committed when it returns, rolled back when it throws. */
  transaction<T>(work: (query: Query) => Promise<T>): Promise<T>
  close(): Promise<void>
}

/** Values are always parameters. Dates, timestamps and numbers of arbitrary size arrive as text. */
export interface Query {
  <Row>(text: string, values?: readonly unknown[]): Promise<Row[]>
  /** Several statements at once, without parameters: for migrations. */
  script(text: string): Promise<void>
}
