import { oneOf } from '../one-of'
import { group, rememberedRecord } from './remembered-record'

/** How somebody last left their lists. */
const listUi = rememberedRecord('tovera:resume-ui:v1:', {
  birthdays: group({ filter: oneOf('all', 'month', 'todo'), showAll: oneOf(true, false) }),
  christmas: group({ peopleSort: oneOf('custom', 'name') }),
})

export type ListUiState = ReturnType<typeof listUi.read>

export const readListUi = (userId: string) => listUi.read(userId)

export const saveBirthdaysListUi = (userId: string, birthdays: ListUiState['birthdays']) =>
  listUi.save([userId], { birthdays })

export const saveChristmasListUi = (userId: string, christmas: ListUiState['christmas']) =>
  listUi.save([userId], { christmas })
