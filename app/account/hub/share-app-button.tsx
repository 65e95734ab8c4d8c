/*
 * Draws the button that shares the app, and reports two of the four outcomes: a copy, which would
 * otherwise go unseen, and a failure. The others pass without a word.
 */
import { Share } from 'lucide-react'
import { publicConfig } from '~/app/core/configuration/public-config'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { shareAppInvite } from './share-app-invite'

export function ShareAppButton() {
  async function share() {
    const outcome = await shareAppInvite()
    if (outcome === 'copied') toast.success('Invite message copied')
    if (outcome === 'unavailable') {
      const { host } = new URL(publicConfig().publicOrigin)
      toast.error("Couldn't open sharing", { description: `Copy ${host} from your browser instead.` })
    }
  }
  return (
    <Button variant="outline" onClick={share}>
      <Share />
      Share Tovera
    </Button>
  )
}
