import { OwnerGrowthDashboard } from './growth/owner-growth-dashboard'
import { OwnerLiveAlertPanel } from './live-alerts/owner-live-alert-panel'

/** What only the owner of the service is told. */
export const OwnerNotifications = () => (
  <>
    <OwnerGrowthDashboard />
    <OwnerLiveAlertPanel />
  </>
)
