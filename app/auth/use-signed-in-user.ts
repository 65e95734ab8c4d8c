import { useRouteContext } from '@tanstack/react-router'

/** The person whose signed-in pages these are: known from the first moment, unlike `useAuth`. */
export const useSignedInUser = () =>
  useRouteContext({ from: '/_authenticated', select: (context) => context.user })
