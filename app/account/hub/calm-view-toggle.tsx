/*
 * Shows the Calm View switch and flips the setting. It keeps no copy of its own: useDeviceSetting
 * reads the value through isCalmView, and toggle writes the opposite.
 */
import { CALM_VIEW_EVENT, isCalmView, setCalmView } from '~/app/core/calm-view/calm-view'
import { useDeviceSetting } from '~/app/core/device-storage/use-device-setting'
import { recordProductAction } from '~/app/core/telemetry/analytics/track-event'
import { SettingSwitch } from '~/app/ui/page/setting-row'

export function CalmViewToggle() {
  const isOn = useDeviceSetting(isCalmView, CALM_VIEW_EVENT)
  function toggle() {
    setCalmView(!isOn)
    // isOn still has its value from before the press: false here means it was just turned on, and
    // 'calm_view:enabled' is recorded.
    void recordProductAction({ action: `calm_view:${isOn ? 'disabled' : 'enabled'}` })
  }
  return (
    <SettingSwitch
      title="Calm View"
      detail={
        isOn
          ? 'Showing summaries with more breathing room. All features stay available.'
          : 'Show less supporting detail at once without hiding your features or planning data.'
      }
      isOn={isOn}
      off="Standard"
      onToggle={toggle}
    />
  )
}
