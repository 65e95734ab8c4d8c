/*
 * Builds a small router with one route that says its address is `plain` and one that says nothing,
 * then checks what may be told of a path and which facts are found for it.
 */
import { createRootRoute, createRoute, createRouter } from '@tanstack/react-router'
import { expect, test } from 'vitest'
import { pageAt, tellablePath } from './page-facts'

const root = createRootRoute()
const router = createRouter({
  routeTree: root.addChildren([
    createRoute({ getParentRoute: () => root, path: '/memory/$secret' }),
    createRoute({ getParentRoute: () => root, path: '/person/$id', staticData: { address: 'plain' } }),
  ]),
})

test.each([
  ['/person/anna', '/person/anna'],
  ['/memory/key', '/memory/:secret'],
  ['/Memory/key/', '/memory/:secret'],
  ['/memory/key/key', '/:unknown'],
  ['/person/anna/key', '/:unknown'],
])('of %s others learn %s', (path, told) => {
  expect(tellablePath(router, path)).toBe(told)
  // Here a path is told unchanged exactly where the route is `plain`, so that comparison picks the
  // expected facts. '/Memory/key/' still matches its route, despite the capital and the last
  // slash.
  expect(pageAt(router, path)).toEqual(path === told ? { address: 'plain' } : {})
})
