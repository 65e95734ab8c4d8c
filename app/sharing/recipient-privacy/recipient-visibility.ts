import { queryOptions } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    get_recipient_visibility: RecipientVisibility[] | null
    set_recipient_member_visibility: unknown
    list_people_with_family_links: string[]
  }
}

/** Whether one member of the household may see one person and everything planned for them. */
export interface RecipientVisibility {
  member_id: string
  member_email: string | null
  member_role: string
  member_status: string
  is_current: boolean
  can_view: boolean
}

export const recipientVisibilityQuery = (roomId: string | null | undefined, enabled = true) =>
  queryOptions({
    queryKey: ['recipient-visibility', roomId ?? 'none'],
    queryFn: async () => (await call('get_recipient_visibility', { _room_id: roomId ?? '' })) ?? [],
    enabled: enabled && !!roomId,
  })

/** The people for whom family links open now, and would stop once somebody is hidden. */
export const openFamilyLinksQuery = (householdId: string) =>
  queryOptions({
    queryKey: ['open-family-links', householdId],
    queryFn: () => call('list_people_with_family_links', { _household_id: householdId }),
  })

export const setRecipientMemberVisibility = (roomId: string, memberId: string, canView: boolean) =>
  call('set_recipient_member_visibility', { _room_id: roomId, _member_id: memberId, _can_view: canView })

export function memberVisibilityLabel({ is_current, member_email, member_role }: RecipientVisibility) {
  if (is_current) return 'You'
  return member_email || (member_role === 'owner' ? 'Household owner' : 'Household member')
}
