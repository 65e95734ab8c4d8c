import { appShell, isNativeAppContext } from '~/app/core/native/app-shell'
import { clientPlatform } from '~/app/core/telemetry/client-platform'

/** True in a plain browser tab, which is where Tovera can still be installed from. */
export const canShowInstallSection = () =>
  clientPlatform() === 'web' && !isNativeAppContext(location.origin, appShell())
