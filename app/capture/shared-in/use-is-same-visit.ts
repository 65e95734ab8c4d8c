import { useLocation, useRouter } from '@tanstack/react-router'

/**
 * Tells whether the page still shows what it was opened with when this was drawn. While a gift is being saved, the
 * phone may open the same page with the next share.
 */
export function useIsSameVisit() {
  const router = useRouter()
  const visit = useLocation({ select: ({ state }) => state.__TSR_key })
  return () => router.state.location.state.__TSR_key === visit
}
