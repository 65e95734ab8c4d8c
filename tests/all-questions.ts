/*
 * Builds SQL texts that exercise the views and functions of schema `api`, and some functions of
 * `access`, on behalf of one household. Only two catalogue queries are run here; the texts
 * themselves are returned for the caller to run. The catalogue supplies the names, columns and
 * argument types, so a new view or procedure is picked up without a change here, while the calls
 * to `access` are listed by hand. Arguments are filled in by name first and by type after that.
 */
import type { Query } from '~/server/database/database'

/** Of the gifts that the questions are about. */
export const revision = '2026-01-01T00:00:00.123456Z'

/**
 * `added` and `changed` are privileges: whether the role tovera_member may insert or update this
 * column.
 */
interface Column {
  name: string
  type: string
  added: boolean
  changed: boolean
}

/** Words that procedures know; any other text is tried with one that they don't. */
const words: Record<string, string[]> = {
  _action: [
    ...['move_next_occurrence', 'save_as_idea', 'keep_not_bought', 'remove'],
    ...['get', 'save', 'stop', 'regenerate'],
  ],
  _plan: ['christmas', 'birthday', 'occasion'],
  _plan_kind: ['christmas', 'birthdays', 'occasion'],
  _task_kind: ['shopping', 'wrapping', 'return_refund'],
  _decision: ['accept', 'dismiss'],
  _next_stage: ['returned'],
}

/**
 * All that can be asked of the schema `api` about these things, as statements that answer one text each. What is known
 * goes by the names of arguments.
 */
export async function allQuestions(
  query: Query,
  household: string,
  things: (string | undefined)[],
  known: Record<string, unknown> = {},
) {
  // Writes one argument or column as an SQL literal. The names checked first win over `known`,
  // which wins over the example for the type. So `_plan` of type text with the word 'christmas'
  // becomes 'christmas'::text, and an integer with "year" in its name becomes '2030'::integer.
  const value = (name: string, type: string, thing?: string, word = 'x') => {
    // Nobody guesses an id that is taken, here and below.
    if (name === '_new_id') return 'gen_random_uuid()'
    // Only an occasion is named beside its kind.
    if (name === '_scope_id' && word !== 'occasion') return 'null::uuid'
    if (name === '_retailer_url') return 'null'
    // An array type is tried with one element: uuid[] gives array['…'::uuid].
    const scalar = type.replace('[]', '')
    const examples: Record<string, unknown> = {
      uuid: /household_id$/.test(name) ? household : thing,
      text: /household_id$/.test(name) ? household : word,
      'timestamp with time zone': revision,
      date: '2030-01-01',
      boolean: true,
      integer: /year/.test(name) ? 2030 : 1,
      numeric: 1,
      jsonb: JSON.stringify({ name: word }),
    }
    const example = `'${known[name] ?? examples[scalar] ?? word}'::${scalar}`
    return type === scalar ? example : `array[${example}]`
  }
  // Folds the rows into a single text, sorted by their own content, so that the same rows give the
  // same answer in whatever order the database finds them. The statement has to stand in a
  // top-level `with`, because PostgreSQL allows an update or delete with `returning` only there.
  const rows = (statement: string) =>
    `with told as (${statement}) select jsonb_agg(told order by to_jsonb(told))::text from told`

  const views = await query<{ view: string; columns: Column[] }>(`
    select relname as view, json_agg(json_build_object(
      'name', attname,
      'type', format_type(atttypid, null),
      'added', has_column_privilege('tovera_member', pg_class.oid, attnum, 'insert'),
      'changed', has_column_privilege('tovera_member', pg_class.oid, attnum, 'update')) order by attnum) as columns
    from pg_class join pg_attribute on attrelid = pg_class.oid and attnum > 0
    where relnamespace = 'api'::regnamespace and relkind = 'v'
    group by relname`)
  const ofViews = views.flatMap(({ view, columns }) => {
    const added = columns.filter(({ name, added }) => added && name !== 'id')
    // Setting a column to itself asks whether the row may be updated without giving it another
    // value.
    const changed = columns.find((column) => column.changed)?.name
    const reads = rows(`select * from api.${view}`)
    // Without an id there is no single row to aim at, so such a view is only read.
    if (!columns.some(({ name }) => name === 'id')) return [reads]
    // An insert answers a fixed word, since the id it would otherwise tell is new each time.
    return [
      reads,
      ...things.flatMap((thing) => [
        `insert into api.${view} (${added.map(({ name }) => name)})
         select ${added.map(({ name, type }) => value(name, type, thing))} returning 'added'`,
        rows(`update api.${view} set ${changed} = ${changed} where id = '${thing}' returning id`),
        rows(`delete from api.${view} where id = '${thing}' returning id`),
      ]),
    ]
  })

  const procedures = await query<{ name: string; names: string[] | null; types: string[]; silent: boolean }>(`
    select proname as name, proargnames as names, prorettype in ('void'::regtype, 'uuid'::regtype) as silent,
      array(select format_type(type, null) from unnest(proargtypes) type) as types
    from pg_proc where pronamespace = 'api'::regnamespace and prorettype <> 'trigger'::regtype`)
  // An id is made on the spot, and differs each time.
  const ofProcedures = procedures.flatMap(({ name, names, types, silent }) => {
    // `types` holds input arguments only, whereas the names may go on with output columns, so
    // pairing starts from the types. A procedure without argument names gets empty ones.
    const given = types.map((type, place) => ({ name: names?.[place] ?? '', type }))
    // The words of all arguments are pooled, and one call uses the same word throughout. With
    // `_plan` alone and two things, that makes 3 × 2 = 6 calls. If `things` is empty, no procedure
    // is called at all.
    const choices = given.flatMap((argument) => words[argument.name] ?? [])
    const calls = things.flatMap((thing) =>
      (choices.length > 0 ? choices : [undefined]).map(
        (word) => `api.${name}(${given.map((argument) => value(argument.name, argument.type, thing, word))})`,
      ),
    )
    // A procedure that takes neither a thing nor a word yields the same text for each thing, and
    // is asked once.
    return [...new Set(calls)].map((call) =>
      silent ? `select 'done' from ${call}` : rows(`select * from ${call}`),
    )
  })
  // What the server's own functions tell of shared plans.
  const plans = ["'christmas', null", "'birthdays', null", ...things.map((thing) => `'occasion', '${thing}'`)]
  // Each plan is two arguments in one text, kind and id. Two things make four plans, hence 4 × 3 +
  // 3 = 15 statements.
  const ofSharing = [
    ...plans.flatMap((plan) =>
      ['shared_plan', 'shared_plan_awareness', 'access_to_my_plan'].map(
        (name) => `select access.${name}('${household}', ${plan})`,
      ),
    ),
    `select access.people_i_can_share('${household}')`,
    `select access.plans_shared_with_me()`,
    `select access.list_my_plan_archives('${household}')`,
  ]
  return [...ofViews, ...ofProcedures, ...ofSharing]
}
