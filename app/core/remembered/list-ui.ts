import { oneOf } from '../one-of'
import { group, rememberedRecord } from './remembered-record'

/** How somebody last left their lists. */
const listUi = rememberedRecord('tovera:resume-ui:v1:', {
  spending: group({
    filter: oneOf('all', 'bought', 'to_buy'),
    occasion: oneOf('christmas', 'birthday'),
  }),
  birthdays: group({ filter: oneOf('all', 'month', 'todo'), showAll: oneOf(true, false) }),
  christmas: group({ peopleSort: oneOf('custom', 'name') }),
})

export type ListUiState = ReturnType<typeof listUi.read>

export const readListUi = (userId: string) => listUi.read(userId)

export const saveSpendingUi = (userId: string, spending: ListUiState['spending']) =>
  listUi.save([userId], { spending })

export const saveBirthdaysListUi = (userId: string, birthdays: ListUiState['birthdays']) =>
  listUi.save([userId], { birthdays })

export const saveChristmasListUi = (userId: string, christmas: ListUiState['christmas']) =>
  listUi.save([userId], { christmas })
