/*
 * Offers a button that creates a single-use link, and once there is one, shows it with ways to
 * copy, share or replace it. The link itself lives in `access`, so this component can be mounted
 * again and still find it.
 */
import { Check, Copy, Link as LinkIcon, Share } from 'lucide-react'
import { useState } from 'react'
import { formatDateTime } from '~/app/core/calendar/format-date'
import { Button } from '~/app/ui/button'
import { MadeLink } from '../made-link'
import type { ShareAccess } from './use-share-access'

/** Makes a link for one person, and then offers to hand it on. */
export function OneTimeLink({ access }: { access: ShareAccess }) {
  const { made, isCreating, isCopied, createLink, copyLink, shareLink } = access
  // Keeps the link that was there on mounting. Only a different one is passed on as newly made, so
  // an old link isn't announced again.
  const [madeBefore] = useState(made)
  if (!made) {
    return (
      <Button size="lg" busy={isCreating && 'Creating link…'} onClick={createLink}>
        <LinkIcon />
        Create single-use link
      </Button>
    )
  }
  return (
    <MadeLink
      made={made !== madeBefore && made.link}
      title="Your one-time link"
      address={made.link}
      note={made.expiresAt && `Expires if unused at ${formatDateTime(new Date(made.expiresAt))}.`}
      more={
        <Button variant="ghost" onClick={createLink}>
          Create another link for someone else
        </Button>
      }
    >
      <Button variant="outline" onClick={copyLink}>
        {isCopied ? <Check /> : <Copy />}
        {isCopied ? 'Copied' : 'Copy link'}
      </Button>
      <Button onClick={shareLink}>
        <Share />
        Share link
      </Button>
    </MadeLink>
  )
}
