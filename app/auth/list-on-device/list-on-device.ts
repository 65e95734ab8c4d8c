import { post } from '~/app/core/backend/post'
import { tabStorage } from '~/app/core/device-storage/device-storage'
import { countOf } from '~/app/core/text/count-of'

/** What somebody's own list comes to. */
export interface ListInShort {
  startedAt: string
  year: number
  people: number
  gifts: number
  /** Public links to it that are open. */
  familyLinks: number
}

export const isEmpty = ({ people, gifts }: ListInShort) => people + gifts === 0

export const contentsOf = ({ people, gifts }: ListInShort) =>
  [people > 0 && countOf(people, 'person', 'people'), gifts > 0 && countOf(gifts, 'gift')]
    .filter(Boolean)
    .join(', ')

/** What a guest has planned on this device, if anything. */
export async function readListOnDevice() {
  const { list } = await post<{ list: ListInShort | null }>('/auth/list')
  return list && !isEmpty(list) ? list : null
}

const name = 'tov.leaves-list.v1'

/** Whether that list stays when somebody signs in. Kept in the tab, since signing in with a provider leaves the page. */
export const leavesList = {
  choose: (leaves: boolean) => (leaves ? void tabStorage.write(name, '1') : tabStorage.remove(name)),
  read: () => tabStorage.read(name) === '1',
}
