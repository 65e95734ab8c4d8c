import { refusal } from '../http/refusal'
import type { Catalogue } from './catalogue'
import type { Statement } from './table-statement'

/** Writes the call of a procedure. Arguments that are left out take their defaults. */
export function procedureStatement(
  catalogue: Catalogue,
  name: string,
  given: Record<string, unknown>,
): Statement {
  const procedure = catalogue.procedures.get(name)
  if (!procedure) throw refusal('procedure_unknown', name)
  const missing = procedure.required.find((argument) => !(argument in given))
  if (missing) throw refusal('argument_missing', missing)

  const typed = Object.keys(given).map((argument) => {
    const type = procedure.arguments.get(argument)
    if (!type) throw refusal('argument_unknown', argument)
    return `"${argument}" ${type}`
  })
  const call = `api."${name}"(${Object.keys(given).map((argument) => `"${argument}" => given."${argument}"`)})`
  const from = typed.length > 0 ? `json_to_record($1::text::json) as given (${typed})` : '(select) as given'
  return {
    text: {
      rows: `select coalesce(json_agg(answer), '[]')::text as answer from ${from}, ${call} as answer`,
      value: `select coalesce(to_json(${call}), 'null')::text as answer from ${from}`,
      nothing: `select 'null' as answer from ${from}, ${call}`,
    }[procedure.answers],
    parameters: typed.length > 0 ? [JSON.stringify(given)] : [],
  }
}
