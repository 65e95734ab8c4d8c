import { oneOf } from '../one-of'
import { rememberedRecord } from './remembered-record'

const tabs = ['inspiration', 'need_to_get', 'bought'] as const
const sorts = ['recent', 'name', 'price-low', 'price-high'] as const

/** How somebody last left one person's planners. */
const personPlannerUi = rememberedRecord('tovera:person-planner-ui:v1:', {
  christmasTab: oneOf(...tabs),
  christmasSort: oneOf(...sorts),
  birthdayView: oneOf('gifts', 'party'),
  birthdayTab: oneOf(...tabs),
  birthdaySort: oneOf(...sorts),
})

type PersonPlannerUiState = ReturnType<typeof personPlannerUi.read>
type Tab = (typeof tabs)[number]
type Sort = (typeof sorts)[number]

export const readPersonPlannerUi = (userId: string, roomId: string) => personPlannerUi.read(userId, roomId)

export const savePersonChristmasTab = (userId: string, roomId: string, christmasTab: Tab) =>
  personPlannerUi.save([userId, roomId], { christmasTab })

export const savePersonChristmasSort = (userId: string, roomId: string, christmasSort: Sort) =>
  personPlannerUi.save([userId, roomId], { christmasSort })

export const savePersonBirthdaySort = (userId: string, roomId: string, birthdaySort: Sort) =>
  personPlannerUi.save([userId, roomId], { birthdaySort })

export const savePersonBirthdayView = (
  userId: string,
  roomId: string,
  { view, tab }: { view: PersonPlannerUiState['birthdayView']; tab: Tab | null },
) => personPlannerUi.save([userId, roomId], { birthdayView: view, birthdayTab: tab })
