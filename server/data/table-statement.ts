import type { Comparison, Group, TableRequest, Value, Values, Where } from '~/app/core/backend/request'
import { refusal } from '../http/refusal'
import type { Catalogue, Columns } from './catalogue'

/** Its first row holds one text, `answer`: the JSON for the browser. */
export interface Statement {
  text: string
  parameters: unknown[]
}

/** Writes what a request asks of a table. Every name in it exists, every value is a parameter. */
export function tableStatement(catalogue: Catalogue, table: string, request: TableRequest): Statement {
  const types = catalogue.tables.get(table)
  if (!types) throw refusal('table_unknown', table)
  const writer = new Writer(`api."${table}"`, types)
  return { text: writer.write(request), parameters: writer.parameters }
}

type Asked<Action> = Extract<TableRequest, { action: Action }>

class Writer {
  readonly parameters: unknown[] = []
  private conditions = 0

  constructor(
    private readonly table: string,
    private readonly types: Columns,
  ) {}

  write(request: TableRequest) {
    if (request.action === 'read')
      return `${answering} from (${this.read(request)}) as answer where ${inTime}`
    const change = this.change(request)
    // Nothing is asked back of a table whose rows the caller may add but not see.
    if (request.returning?.length === 0) return `with change as (${change}) select '[]' as answer`
    return `with answer as (${change} returning ${this.names(request.returning)}) ${answering} from answer`
  }

  private read({ columns, where = {}, order = [], offset = 0, limit }: Asked<'read'>) {
    const orders = order.map(
      ({ by, descending, nullsLast }) =>
        `${this.sortable(by)} ${descending ? 'desc' : 'asc'} ${nullsLast ? 'nulls last' : ''}`,
    )
    const ordered = orders.length > 0 ? `order by ${orders}` : ''
    const page = `${this.table} where ${this.found(where)} ${ordered}
      offset ${this.value(offset, 'bigint')} limit ${this.value(limit ?? null, 'bigint')}`
    // Of the rows before a later page only the ids are read: the rest can cost a query for each row.
    return offset > 0 && this.types.has('id')
      ? `select ${this.names(columns)} from ${this.table} where id in (select id from ${page}) ${ordered}`
      : `select ${this.names(columns)} from ${page}`
  }

  private change(request: Exclude<TableRequest, Asked<'read'>>) {
    switch (request.action) {
      case 'insert':
        return this.insert(request)
      case 'update':
        return this.update(request)
      case 'delete':
        return `delete from ${this.table} where ${this.found(request.where)}`
    }
  }

  /** Several rows are locked in one order, so that no two changes wait for each other. */
  private update({ values, where }: Asked<'update'>) {
    const update = `update ${this.table} set ${this.assign(values)}`
    if (!this.types.has('id') || typeof where.id === 'string') return `${update} where ${this.found(where)}`
    const locked = `select id from ${this.table} where ${this.found(where)} order by id for no key update`
    return `${update} where id = any (array(${locked})) and ${inTime}`
  }

  private insert({ values, onConflict }: Asked<'insert'>) {
    const given = Object.keys(values[0] ?? {})
    const isOdd = (row: Values) =>
      given.some((name) => !(name in row)) || Object.keys(row).length > given.length
    if (values.some(isOdd)) throw refusal('request_malformed', 'Every row must name the same columns.')

    const names = this.names(given)
    const rows = `json_populate_recordset(null::${this.table}, ${this.value(JSON.stringify(values), 'json')})`
    const insert = `insert into ${this.table} (${names}) select ${names} from ${rows}`
    if (!onConflict) return insert
    const { columns, existing } = onConflict
    const update = given
      .filter((name) => existing === 'update' && !columns.includes(name))
      .map((name) => `"${name}" = excluded."${name}"`)
    return `${insert} on conflict (${this.names(columns)})
      do ${update.length > 0 ? `update set ${update}` : 'nothing'}`
  }

  private assign(values: Values) {
    const names = this.names(Object.keys(values))
    return `(${names}) = (
      select ${names} from json_populate_record(null::${this.table}, ${this.value(JSON.stringify(values), 'json')}))`
  }

  private found(where: Where) {
    return `${this.all(where)} and ${inTime}`
  }

  private all(where: Where): string {
    this.conditions += Object.keys(where).length
    if (this.conditions > 100) throw refusal('request_malformed', 'Give at most 100 conditions.')
    const conditions = Object.entries(where).map(([name, condition]) => {
      if (Array.isArray(condition)) return this.either(name, condition)
      if (condition === null) return `${this.name(name)} is null`
      if (typeof condition === 'object') return this.compare(name, condition)
      return `${this.name(name)} = ${this.value(condition, this.comparable(name))}`
    })
    return conditions.join(' and ') || 'true'
  }

  private either(name: string, groups: Group[]) {
    if (name !== 'either') throw refusal('request_malformed', `Name the values for ${name} under "in".`)
    return `(${groups.map((group) => this.all(group)).join(' or ') || 'false'})`
  }

  private compare(name: string, { in: among, ...others }: Comparison) {
    const type = this.comparable(name)
    const conditions = Object.entries(others).map(
      ([comparison, value]) => `"${name}" ${operators[comparison]} ${this.value(value, type)}`,
    )
    if (among)
      conditions.push(`"${name}" = any($${this.parameters.push(among.map(String))}::text[]::${type}[])`)
    return conditions.join(' and ') || 'true'
  }

  private names(names?: string[]) {
    return names ? [...new Set(names)].map((name) => this.name(name)).join() : '*'
  }

  private name(name: string) {
    return this.type(name) && `"${name}"`
  }

  private type(name: string) {
    const type = this.types.get(name)
    if (!type) throw refusal('column_unknown', name)
    return type
  }

  // Reading lists and JSON for every row takes long, and JSON nested deeply enough breaks the embedded database.
  private comparable(name: string) {
    const type = this.type(name)
    if (/json|\[\]$/.test(type)) throw refusal('request_malformed', `${name} can't be compared.`)
    return type
  }

  // Long texts that begin alike take long to sort.
  private sortable(name: string) {
    return this.type(name) === 'text' ? `left("${name}", 100)` : this.name(name)
  }

  // Sent as text, for Postgres to read as the column's type: both databases understand that alike.
  private value(value: Value, type: string) {
    return `$${this.parameters.push(value === null ? null : String(value))}::text::${type}`
  }
}

const inTime = `case when clock_timestamp() > (select access.patience_ends()) then access.give_up() else true end`

const answering = `select access.sendable(coalesce(json_agg(answer), '[]')::text) as answer`

const operators: Record<string, string> = {
  not: 'is distinct from',
  above: '>',
  from: '>=',
  below: '<',
  upTo: '<=',
}
