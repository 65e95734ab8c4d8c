/*
 * Builds a small app for the browser with two routes, the gallery at `/` and a plain page at
 * `/login`, which link to each other so that tests can move through the history. Stylesheets are
 * added and the listeners for Back and presses are started before anything is drawn. Toasts sit
 * beside the outlet, so they outlive a change of page.
 */
import {
  createRootRoute,
  createRoute,
  createRouter,
  Link,
  Outlet,
  RouterProvider,
} from '@tanstack/react-router'
import { createRoot } from 'react-dom/client'
import { smallStylesheets } from '~/app/styles/small-stylesheets'
import { stylesheets } from '~/app/styles/stylesheets'
import { Toaster } from '~/app/ui/notices/toaster'
import { hearBackFirst } from '~/app/ui/overlays/overlay-history'
import { hearPresses } from '~/app/ui/press-once'
import { Gallery } from './gallery'

/** Every shared control in its states, on a page of its own that never ships. */
const root = createRootRoute({
  component: () => (
    <>
      <Outlet />
      <Toaster />
    </>
  ),
})
const gallery = createRoute({
  getParentRoute: () => root,
  path: '/',
  // The overlay tests count this message to notice a route that loads again, so it must stay the
  // only one logged on loading.
  beforeLoad: () => console.info('page loaded'),
  component: Gallery,
})
const anotherPage = createRoute({
  getParentRoute: () => root,
  path: '/login',
  component: () => (
    <main>
      <h1>Another page</h1>
      <Link to="/">Controls</Link>
    </main>
  ),
})

// No server brought the small ones with this page.
for (const href of [...stylesheets, ...smallStylesheets()]) {
  document.head.append(Object.assign(document.createElement('link'), { rel: 'stylesheet', href }))
}
// Comes before `createRouter`, which sets up its own handling of the browser history.
hearBackFirst()
hearPresses()
const container = document.getElementById('controls')
const router = createRouter({ routeTree: root.addChildren([gallery, anotherPage]) })
if (container) createRoot(container).render(<RouterProvider router={router} />)
