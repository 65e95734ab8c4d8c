import { LiveUsageHeartbeat } from '~/app/account/notifications/live-alerts/live-usage-heartbeat'
import { AndroidReminderSyncMount } from '~/app/account/notifications/reminders/android-reminder-sync-mount'
import { BirthdayPlanInitialiser } from '~/app/birthdays/birthday-plan-initialiser'
import { LostHouseholdNotice } from '~/app/planning/households/lost-household-notice'

/** What every signed-in page does besides, once nobody waits for it. */
export const BackgroundWork = ({ userId }: { userId: string }) => (
  <>
    <LiveUsageHeartbeat />
    <AndroidReminderSyncMount userId={userId} />
    <BirthdayPlanInitialiser />
    <LostHouseholdNotice />
  </>
)
