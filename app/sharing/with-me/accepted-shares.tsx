/*
 * Draws a titled section of shares as rows, each with a link to the shared page and a button to
 * give up the access. The rows know nothing of plans, occasions or wishlists, since the texts,
 * link and icon all come with the share. Leaving goes through a confirmation first, and only then
 * is the share handed to leave. The state of leaving comes from outside, so several sections can
 * have it in common.
 */
import { Link } from '@tanstack/react-router'
import { ChevronRight, X } from 'lucide-react'
import { useId } from 'react'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { Button } from '~/app/ui/button'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { SettingText } from '~/app/ui/page/setting-row'
import type { AcceptedShare } from './accepted-share'
import type { useLeaving } from './use-leaving'
import './accepted-shares.css'

/**
 * Takes the whole result of useLeaving as props, so a section can be given it by spreading, and a
 * new field there becomes a required prop here.
 */
interface AcceptedSharesProps extends ReturnType<typeof useLeaving> {
  title: string
  /**
   * Adds the words "View only" above the heading. It changes nothing about what the rows can do.
   */
  viewOnly?: boolean
  shares: AcceptedShare[]
}

/** One kind of thing that others share with me. */
export function AcceptedShares({ title, viewOnly, shares, leavingId, leave }: AcceptedSharesProps) {
  // Joins the section to its heading for screen readers. A generated id keeps several of these
  // sections on one page from clashing.
  const titleId = useId()
  // An empty list leaves no bare heading behind. This return has to stay below useId, because
  // hooks must run in the same order on every render.
  if (shares.length === 0) return null
  return (
    <section aria-labelledby={titleId}>
      {viewOnly && <p className="text-support text-muted-foreground">View only</p>}
      <h2 id={titleId} className="mb-heading font-display text-section">
        {title}
      </h2>
      <ul className="setting-rows">
        {shares.map((share) => (
          <li key={share.id} className="accepted-share">
            <Link {...share.link}>
              {share.owner ? (
                <PersonAvatar
                  room={{ id: share.id, name: share.owner, card_colour: null, inspiration_image: null }}
                />
              ) : (
                <span className="accepted-share-icon">{share.icon}</span>
              )}
              <SettingText title={share.title} detail={share.detail} />
              <ChevronRight />
            </Link>
            <ConfirmDestructiveAction
              trigger={
                <Button
                  variant="ghost"
                  size="icon"
                  aria-label={`Remove ${share.title} from shared plans`}
                  aria-busy={share.id === leavingId || undefined}
                  disabled={!!leavingId}
                >
                  {share.id === leavingId ? <span className="busy-ring" /> : <X />}
                </Button>
              }
              title={`Remove ${share.title}?`}
              description={share.leaving.description}
              confirmLabel="Remove access"
              onConfirm={() => leave(share)}
            />
          </li>
        ))}
      </ul>
    </section>
  )
}
