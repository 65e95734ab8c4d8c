import { type RegisteredRouter, useRouter } from '@tanstack/react-router'

type Path = keyof RegisteredRouter['routesByPath']

/**
 * Whether there is a page at an address already, with the view asked for. What would lead to one that comes later
 * stays away.
 */
export function usePageExists() {
  const { routesByPath } = useRouter()
  return (path: Path, view = '') => {
    const { comesLater, viewsToCome } = routesByPath[path].options.staticData ?? {}
    return !comesLater && !viewsToCome?.includes(view)
  }
}
