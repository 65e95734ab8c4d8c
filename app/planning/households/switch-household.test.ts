/*
 * Checks which household a tab opens and what is remembered of it, with the backend call, the
 * sign-in and both browser storages replaced by fakes. The faked answers steer loadPlanningSpace
 * and switchHousehold, and getActiveHouseholdId shows what they left behind. The stubs are set up
 * anew before each test and removed after it.
 */
import { QueryClient } from '@tanstack/react-query'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { call } from '~/app/core/backend/data'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { isTyping } from '~/app/ui/typed/typed-words'
import { guest } from '~/tests/examples'
import { fakeStorage } from '~/tests/fake-storage'
import { planningQueryKeys } from '../planning-query-keys'
import { clearActiveHouseholdId, getActiveHouseholdId, setActiveHouseholdId } from './active-household'
import { loadPlanningSpace, planningSpaceQuery } from './planning-space'
import { switchHousehold } from './switch-household'

vi.mock('~/app/core/backend/kept-sign-in')
vi.mock('~/app/ui/typed/typed-words')
vi.mock('~/app/core/backend/data', async (original) => ({
  ...(await original<object>()),
  call: vi.fn(),
}))

const isSignedIn = (name: string) => vi.mocked(keptSignIn).mockReturnValue({ key: 'key', user: guest(name) })

beforeEach(() => {
  vi.stubGlobal('navigator', { onLine: true })
  vi.stubGlobal('location', { pathname: '/christmas' })
  vi.stubGlobal('localStorage', fakeStorage({}))
  vi.stubGlobal('sessionStorage', fakeStorage({}))
  isSignedIn('anna')
  // Unless a test says otherwise, the backend opens the household it was asked for, and 'own' when
  // no id was sent.
  vi.mocked(call).mockImplementation(async (_procedure, named) => ({
    household: { id: (named && '_last_household_id' in named && named._last_household_id) || 'own' },
    spaces: [],
  }))
})
afterEach(() => void vi.unstubAllGlobals())

test('a tab keeps its household, a new one opens the latest, and somebody else their own', () => {
  setActiveHouseholdId('own')
  // Two session storages stand for two tabs over one shared localStorage: 'own' is chosen in this
  // tab, 'brought' in the other, and back in this tab 'own' still holds.
  const newTab = fakeStorage({})
  const thisTab = sessionStorage
  vi.stubGlobal('sessionStorage', newTab)
  setActiveHouseholdId('brought')
  vi.stubGlobal('sessionStorage', thisTab)
  expect(getActiveHouseholdId()).toBe('own')
  // A third tab with nothing in its session storage falls back to the latest choice, 'brought'.
  vi.stubGlobal('sessionStorage', fakeStorage({}))
  expect(getActiveHouseholdId()).toBe('brought')
  isSignedIn('ben')
  expect(getActiveHouseholdId()).toBeNull()
  // Clearing while Ben is signed in also removes what was kept for Anna, so she finds null
  // afterwards.
  clearActiveHouseholdId()
  isSignedIn('anna')
  expect(getActiveHouseholdId()).toBeNull()
})

test('another household takes the place of the one on the screen, unless it cannot be read', async () => {
  const queryClient = new QueryClient()
  const { queryKey } = planningSpaceQuery
  queryClient.setQueryData(queryKey, await loadPlanningSpace())
  const people = planningQueryKeys.rooms('own')
  // An empty list is enough to tell the outcomes apart: [] means the entry is still cached,
  // undefined that it was removed.
  queryClient.setQueryData(people, [])

  // Just the next call fails, so the same switch can succeed further down.
  vi.mocked(call).mockRejectedValueOnce(new Error('The network request failed.'))
  await expect(switchHousehold(queryClient, 'brought')).rejects.toThrow('network')
  expect([getActiveHouseholdId(), queryClient.getQueryData(people)]).toEqual([null, []])

  await switchHousehold(queryClient, 'brought')
  expect(queryClient.getQueryData(queryKey)?.household.id).toBe('brought')
  expect(queryClient.getQueryData(people)).toBeUndefined()
})

test('an own household outlasts the page only if it was chosen, so that the family’s opens once they are let in', async () => {
  const space = (household_id: string, member_role = 'owner') => ({ household_id, member_role })
  const opens = (id: string, ...others: object[]) =>
    vi.mocked(call).mockResolvedValue({ household: { id }, spaces: [space('own'), ...others] })
  const afterReload = async () => {
    // Importing the module afresh drops what it held in memory, as a reload does, while the
    // stubbed storages stay.
    vi.resetModules()
    return (await import('./active-household')).getActiveHouseholdId()
  }
  opens('own')
  await loadPlanningSpace()
  expect(getActiveHouseholdId()).toBeNull()
  // Somebody may be typing into it when they are let in on another device.
  opens('own', space('family', 'co_planner'))
  // For one check somebody counts as typing, and the load then asks for 'own' again, although it
  // was never chosen.
  vi.mocked(isTyping).mockReturnValueOnce(true)
  await loadPlanningSpace()
  expect(call).toHaveBeenLastCalledWith('open_planning', { _last_household_id: 'own' })
  // Or gathering gifts for it.
  location.pathname = '/import-gifts'
  await loadPlanningSpace()
  expect(call).toHaveBeenLastCalledWith('open_planning', { _last_household_id: 'own' })
  expect(await afterReload()).toBeNull()

  await switchHousehold(new QueryClient(), 'own')
  expect(await afterReload()).toBe('own')
  opens('family', space('family', 'co_planner'))
  await switchHousehold(new QueryClient(), 'family')
  expect(await afterReload()).toBe('family')
  // Its owner has removed them.
  opens('own')
  // The answer lists a single space and names another household than 'family'; either is enough
  // for loadPlanningSpace to clear what was remembered.
  await loadPlanningSpace()
  expect(await afterReload()).toBeNull()
})
