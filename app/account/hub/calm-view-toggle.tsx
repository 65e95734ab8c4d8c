import { CALM_VIEW_EVENT, isCalmView, setCalmView } from '~/app/core/calm-view/calm-view'
import { useDeviceSetting } from '~/app/core/device-storage/use-device-setting'
import { recordProductAction } from '~/app/core/telemetry/analytics/track-event'
import { Switch } from '~/app/ui/choices/switch'
import { SettingText } from '~/app/ui/page/setting-row'

export function CalmViewToggle() {
  const isOn = useDeviceSetting(isCalmView, CALM_VIEW_EVENT)
  function toggle() {
    setCalmView(!isOn)
    void recordProductAction({ action: `calm_view:${isOn ? 'disabled' : 'enabled'}` })
  }
  return (
    <div className="setting-row relative">
      <SettingText
        title="Calm View"
        detail={
          isOn
            ? 'Showing summaries with more breathing room. All features stay available.'
            : 'Show less supporting detail at once without hiding your features or planning data.'
        }
      />
      <span className="calm-view-switch">
        <Switch covers aria-label="Calm View" checked={isOn} onChange={toggle} />
        <span aria-hidden>{isOn ? 'On' : 'Standard'}</span>
      </span>
    </div>
  )
}
