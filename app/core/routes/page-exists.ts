import { type RegisteredRouter, useRouter } from '@tanstack/react-router'

type Path = keyof RegisteredRouter['routesByPath']

/** Whether there is a page at an address already. What would lead to one that comes later stays away. */
export function usePageExists() {
  const { routesByPath } = useRouter()
  return (path: Path) => !routesByPath[path].options.staticData?.comesLater
}
