import type { AnyRoute, AnyRouteMatch } from '@tanstack/react-router'

/**
 * What the open pages below a layout say about themselves. The server stops at a layout that only browsers render,
 * so the layout has to speak for them.
 */
export async function headsBelow(layout: AnyRoute, matches: AnyRouteMatch[]) {
  const below = matches.slice(matches.findIndex(({ routeId }) => routeId === layout.id) + 1)
  let route = layout
  const asked = below.map((match) => {
    const children: AnyRoute[] = route.children
    route = children.find(({ id }) => id === match.routeId) ?? route
    return route.options.head?.({ matches, match, params: match.params, loaderData: match.loaderData })
  })
  const heads = await Promise.all(asked)
  return {
    meta: heads.flatMap((head) => head?.meta ?? []),
    links: heads.flatMap((head) => head?.links ?? []),
  }
}
