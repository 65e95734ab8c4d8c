import type { AnyRoute } from '@tanstack/react-router'

type Search = Record<string, unknown>
type Checked = { value: Search } | { issues: readonly unknown[] }

/**
 * Has each page with a contract for its search parameters get the names of that contract alone: the router by itself
 * would add whatever else stands in the address.
 */
export function withListedSearch<Tree extends AnyRoute>(route: Tree): Tree {
  const { validateSearch: contract } = route.options
  if (typeof contract === 'function') {
    route.options.validateSearch = (given: Search) => ({ ...blank(given), ...contract(given) })
  } else if (contract) {
    const schema = contract['~standard']
    const validate = (given: Search) => {
      const checked: Checked = schema.validate(given)
      return 'value' in checked ? { value: { ...blank(given), ...checked.value } } : checked
    }
    route.options.validateSearch = { '~standard': { ...schema, validate } }
  }
  const children: AnyRoute[] = route.children ?? []
  children.forEach(withListedSearch)
  return route
}

/** What brought a visitor stands in the address of any page. */
const blank = ({ utm_source, ...given }: Search) =>
  Object.fromEntries(Object.keys(given).map((name) => [name, undefined]))
