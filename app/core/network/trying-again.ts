/** For a query whose answer somebody waits for: where reading failed, it is tried again by itself. */
export const tryingAgain = {
  refetchInterval: ({ state }: { state: { status: string } }) => state.status === 'error' && 10_000,
}
