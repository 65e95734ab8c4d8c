/*
 * Gives a settings panel its reminder state and three actions: the switch, the choices of what to
 * be reminded of, and the lead time of one birthday. Each action passes through run, which leaves
 * one sentence in status for success or failure. The phone's schedule is changed by
 * device-reminders, which gets the data of the current render. Whether reminders are on is read
 * back from the device setting, while the policy is local state that is replaced once storage has
 * taken the new one.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import {
  type BirthdayPlanIndexRow,
  birthdayPlanningQueryKeys,
  updateBirthdayPlan,
} from '~/app/birthdays/birthday-planning'
import { showPlan } from '~/app/birthdays/show-saved'
import type { Room } from '~/app/planning/records'
import { useOnce } from '~/app/ui/use-once'
import {
  disableRemindersForAccount,
  enableRemindersForAccount,
  syncRemindersForAccount,
  updateReminderPolicy,
  useRemindersEnabled,
} from './device-reminders'
import { type ReminderPolicy, readReminderPolicy } from './reminder-policy'
import { useRemindable } from './use-remindable'

interface PlannedBirthday {
  person: Pick<Room, 'id' | 'name'>
  plan: BirthdayPlanIndexRow
}

/** Whether and of what this phone reminds somebody, and how they change that. */
export function useDeviceReminders() {
  const { id: userId } = useSignedInUser()
  const planned = useRemindable()
  const { remindable, people, plans, householdId, isLoading, hasFailed, retry, havePlansFailed } = planned
  const isOn = useRemindersEnabled(userId)
  const [policy, setPolicy] = useState(() => readReminderPolicy(userId))
  const [isBusy, once] = useOnce()
  const [status, setStatus] = useState('')
  const queryClient = useQueryClient()

  /** One at a time. The work answers what to say. Tells whether it worked. */
  const run = async (work: () => Promise<string>, failed: string) => {
    const isDone = await once(async () => {
      setStatus('')
      // A rejection becomes null, so null alone means failure, and the error itself goes no
      // further than the fixed sentence.
      const said = await work().catch(() => null)
      setStatus(said ?? failed)
      return said !== null
    })
    return !!isDone
  }

  const toggleDeviceReminders = () =>
    run(async () => {
      // The second of two quick presses would take it back.
      const secondPress = new Promise((done) => setTimeout(done, 500))
      // The timer is already running, so the two waits overlap: work of 200 ms ends after 500,
      // work of 800 ms after 800. A failure skips the wait.
      const said = await switchReminders()
      await secondPress
      return said
    }, "Couldn't update reminders on this Android device.")

  const switchReminders = async () => {
    if (isOn) {
      const cancelled = await disableRemindersForAccount(userId)
      if (cancelled === 0) return 'Gift-planning reminders are off for this account on this device.'
      return `${remindersAre(cancelled, 'was', 'were', 'scheduled ')} cancelled on this device.`
    }
    const { scheduled, permissionGranted } = await enableRemindersForAccount(userId, remindable)
    if (!permissionGranted)
      return 'Android notification permission was not granted. You can try again here after changing your device permission settings.'
    // Zero is still a success: with permission and nothing dated ahead, the account's switch is on
    // and a later sync schedules what turns up.
    const done =
      scheduled > 0
        ? `${remindersAre(scheduled)} scheduled for this account on this device.`
        : 'Reminders are enabled for this account. Your selected reminder types will schedule automatically when they have a future date.'
    // Without plans the schedule just made lacks birthdays. ReminderDeviceSync fills them in once
    // the plans have loaded.
    return havePlansFailed
      ? `${done} Birthday reminder settings could not be loaded just now; they will be picked up automatically when available.`
      : done
  }

  const saveReminderChoices = (next: ReminderPolicy, confirmation: string) => {
    const failed = "Couldn't save those reminder choices on this device."
    return run(async () => {
      const saved = await updateReminderPolicy(userId, next, remindable)
      // Thrown so that run reports the failure; the policy on screen then stays as it was.
      if (!saved.persisted) throw new Error(failed)
      // The normalised policy is shown, not the one asked for: 400 lead days come back as 365.
      setPolicy(saved.policy)
      // Has to come before the permission check: while reminders are off, nothing is scheduled and
      // permissionGranted is false, which would read as a permission that was lost.
      if (!isOn) return `${confirmation} These choices will be used if you enable reminders on this phone.`
      return saved.permissionGranted
        ? `${confirmation} ${remindersAre(saved.scheduled, 'is now', 'are now')} scheduled from your current plans.`
        : 'Your reminder choices were saved, but Android notification permission is no longer available. Enable reminders again after changing the device permission.'
    }, failed)
  }

  const saveBirthdayReminderLead = ({ plan, person: { id, name } }: PlannedBirthday, days: number) =>
    run(async () => {
      try {
        const change = { reminder_lead_days: days }
        await showPlan(queryClient, await updateBirthdayPlan(plan.id, change, plan.updated_at))
      } finally {
        // Also after a failure: the next try is made over what is stored by then.
        for (const key of ['plans', 'planIndex'] as const)
          void queryClient.invalidateQueries({ queryKey: birthdayPlanningQueryKeys[key](householdId) })
      }
      // The timing is saved with the plan by now, so with reminders off there is nothing to do on
      // the phone.
      if (!isOn)
        return `${name}'s Birthday reminder timing was saved. It will be used if Birthday reminders are enabled on this phone.`
      // The remindable of this render still holds the old lead time, and the refetch isn't waited
      // for. The new days are laid over it for this person; otherwise a change from 14 to 30 would
      // be scheduled at 14 again.
      const { permissionGranted } = await syncRemindersForAccount(userId, {
        ...remindable,
        birthdays: remindable.birthdays.map((birthday) =>
          birthday.roomId === id ? { ...birthday, reminderLeadDays: days } : birthday,
        ),
      })
      return permissionGranted
        ? `${name}'s Birthday reminder timing was saved and this phone's schedule was refreshed.`
        : `${name}'s Birthday timing was saved, but Android notification permission is no longer available. Enable reminders again after changing the device permission.`
    }, `Couldn't save ${name}'s Birthday reminder timing.`)

  return {
    isOn,
    policy,
    /** Those who get a gift this time. */
    birthdays: remindable.birthdays.flatMap(({ roomId, birthdayYear, skipGift }): PlannedBirthday[] => {
      const person = people.find(({ id }) => id === roomId)
      // Matched by person and year, as a person may have plans for several years. Number() lets a
      // year held as text match too.
      const plan = plans?.find((plan) => plan.room_id === roomId && Number(plan.year) === birthdayYear)
      return person && plan && !skipGift ? [{ person, plan }] : []
    }),
    hasFailed,
    retry,
    havePlansFailed,
    status,
    setStatus,
    isBusy,
    isLoading,
    toggleDeviceReminders,
    saveReminderChoices,
    saveBirthdayReminderLead,
  }
}

/**
 * Zero takes the plural. With 'was', 'were' and 'scheduled ', 1 gives "1 scheduled reminder was"
 * and 3 gives "3 scheduled reminders were".
 */
const remindersAre = (count: number, one = 'is', more = 'are', kind = '') =>
  count === 1 ? `1 ${kind}reminder ${one}` : `${count} ${kind}reminders ${more}`
