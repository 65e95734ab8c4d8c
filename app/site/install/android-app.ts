import { publicConfig } from '~/app/core/configuration/public-config'

/** Where the Android app is downloaded from, or null while nobody has put it there. */
export const androidDownload = () => (publicConfig().androidApp ? '/downloads/Tovera.apk' : null)
