import { publicConfig } from '~/app/core/configuration/public-config'

/** For readers without scripts: what doesn't work for them here, and the other way. */
export function NeedsScripts({ what }: { what: string }) {
  const { operatorEmail } = publicConfig()
  return (
    <noscript>
      {what} needs JavaScript.{operatorEmail && ` You can write to ${operatorEmail} instead.`}
    </noscript>
  )
}
