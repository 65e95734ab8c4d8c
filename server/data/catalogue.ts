import type { Database, Query } from '../database/database'

/** Everything in the schema `api`: what a request can name, and the types its values take. */
export interface Catalogue {
  tables: Map<string, Columns>
  procedures: Map<string, Procedure>
}

/** Types by name, of columns or of arguments. */
export type Columns = Map<string, string>

interface Procedure {
  arguments: Columns
  required: string[]
  answers: 'rows' | 'value' | 'nothing'
}

const known = new WeakMap<Database, Catalogue>()

/** Read once, and again when a name is missing: the rules may have changed under a running server. */
export async function catalogueOf(database: Database, again = false) {
  const catalogue = (!again && known.get(database)) || (await database.asServer(readCatalogue))
  known.set(database, catalogue)
  return catalogue
}

async function readCatalogue(query: Query): Promise<Catalogue> {
  const tables = await query<{ name: string; columns: Record<string, string> }>(`
    select relname as name, json_object_agg(attname, format_type(atttypid, atttypmod)) as columns
    from pg_class
    join pg_attribute on attrelid = pg_class.oid and attnum > 0 and not attisdropped
    where relnamespace = 'api'::regnamespace and relkind = 'v'
    group by relname`)
  const procedures = await query<{
    name: string
    types: string[]
    names: string[] | null
    optional: number
    answers: Procedure['answers']
  }>(`
    select proname as name, proargnames as names, pronargdefaults as optional,
      array(select format_type(type, null) from unnest(proargtypes) type) as types,
      case when prorettype = 'void'::regtype then 'nothing' when proretset then 'rows' else 'value' end as answers
    from pg_proc
    where pronamespace = 'api'::regnamespace`)
  return {
    tables: new Map(tables.map(({ name, columns }) => [name, new Map(Object.entries(columns))])),
    procedures: new Map(
      procedures.map(({ name, names, types, optional, answers }) => {
        const typed = new Map(types.map((type, position) => [names?.[position] ?? '', type]))
        return [
          name,
          { arguments: typed, required: [...typed.keys()].slice(0, types.length - optional), answers },
        ]
      }),
    ),
  }
}
