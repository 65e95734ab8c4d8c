type Search = Record<string, unknown>
/** Reads what stands in an address; null if it may not stand there. */
type Rule = (given: unknown) => unknown
type Rules = Record<string, Rule>
type Known<Of extends Rules> = { [Name in keyof Of]?: NonNullable<ReturnType<Of[Name]>> }

/**
 * The search parameters that a page knows. Each may be missing; a wrong one refuses the whole address. Every visit
 * loads the rules of all pages, so they do without a library.
 */
export const searchRules =
  <Of extends Rules>(rules: Of) =>
  (search: Search): Known<Of> => {
    const given = Object.entries(rules).filter(([name]) => search[name] !== undefined)
    const known = given.map(([name, rule]) => [name, allowed(name, rule(search[name]))])
    return Object.fromEntries(known) as Known<Of>
  }

export const text = (given: unknown) => (typeof given === 'string' ? given : null)

export const textLike = (pattern: RegExp) => (given: unknown) =>
  typeof given === 'string' && pattern.test(given) ? given : null

function allowed(name: string, value: unknown) {
  if (value === null) throw new Error(`The address has a wrong "${name}".`)
  return value
}
