/*
 * Shows a visitor the gifts behind a family link and lets them mark one as bought. The token in
 * the address selects the list through publicShareQuery, and the page then shows the gifts, an
 * error with a retry, or a loading ring. A claim goes from SharedGiftCard through Gifts to
 * useClaiming, which sends it, sets the status shown above the list and has the list read again.
 * The card hears that its claim is settled only after that reading has ended.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useParams } from '@tanstack/react-router'
import { CircleAlert, ShieldCheck } from 'lucide-react'
import { useState } from 'react'
import { isRefusal } from '~/app/core/backend/refused'
import { unconfirmedMessage } from '~/app/planning/saving/not-saved'
import { resultOf, type SaveResult } from '~/app/planning/saving/save-result'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { doubt } from '~/app/ui/fields/form'
import { Section } from '~/app/ui/page/section'
import { Bow } from '~/app/ui/shapes/bow'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { useKeptInPlace } from '../kept-in-place'
import { SharedBrand } from '../shared-page-frame'
import { SharedGiftCard } from './shared-gift-card'
import { claimSharedGift, type PublicSharedGift, publicShareQuery } from './shared-list'
import '~/app/ui/notices/all-sorted.css'
import './family-page.css'

/** The gifts somebody chose to share with their family, for everybody who has the link. */
export function SharedGiftListPage() {
  const { token } = useParams({ from: '/share/$token' })
  // A failed refetch leaves the earlier data in place and sets error beside it, so both can be
  // there at once. isPaused stands for a first load that waits for the network: there is no error
  // then, and without it the loading ring would turn until the connection came back.
  const { data, error, isFetching, isPaused, refetch } = useQuery(publicShareQuery(token))
  // A link that was stopped while it was open shows nothing any more. A bad line takes nothing away.
  const list = isRefusal(error) ? undefined : data
  // The status is held here and not in a card, so the outcome of a claim stays on the page when
  // its card goes, or when the whole list does because the link was refused.
  const { status, claim } = useClaiming(token)
  return (
    <main className="family-page" data-tov-shared-page>
      <header className="family-hero parcel">
        <Bow width="100" height="77" />
        <div>
          <SharedBrand />
          <h1 className="family-title font-display">
            {list?.recipient_name ? (
              <>
                Christmas gifts for <span className="name-tag">{list.recipient_name}</span>
              </>
            ) : (
              'Shared Christmas gifts'
            )}
          </h1>
          <p className="mt-3 pr-18">
            Pick a gift you'd like to buy, then mark it as bought so family and friends know it's taken care
            of.
          </p>
        </div>
      </header>
      <div className="family-column">
        <p className="quiet-promise">
          <ShieldCheck />
          This private shared view only contains the gifts deliberately selected by the list owner. Budgets,
          notes, spending and account details are not included.
        </p>
        <div role="status" aria-live="polite" className="family-outcome">
          {status && (
            <p ref={focus} tabIndex={-1} className="family-status" data-failed={!status.isGood || undefined}>
              {status.isGood ? <GiftGlyph stage="bought" /> : <CircleAlert />}
              {status.text}
            </p>
          )}
        </div>
        {list ? (
          <Gifts gifts={list.gifts} bought={list.purchased_count} onClaim={claim} />
        ) : error || isPaused ? (
          <div role="alert" className="grid justify-items-start gap-2">
            <h2 className="font-display text-section">This list couldn't load</h2>
            <p>
              The link may no longer be available, or there may be a temporary connection problem. Try once
              more before asking the sender for a fresh link.
            </p>
            <Button variant="outline" busy={isFetching && 'Trying again…'} onClick={() => refetch()}>
              Try again
            </Button>
          </div>
        ) : (
          <div role="status" aria-busy aria-label="Loading shared gifts" className="flex items-center gap-3">
            <span className="busy-ring text-primary" />
            Loading gifts…
          </div>
        )}
        <footer>Shared with Tovera</footer>
      </div>
    </main>
  )
}

/** The button that was pressed may be gone with its gift. */
const focus = (message: HTMLElement | null) => message?.focus()

interface GiftsProps {
  gifts: PublicSharedGift[]
  bought: number
  onClaim: ReturnType<typeof useClaiming>['claim']
}

/**
 * The note counts gifts while the cards come from rows, so a kept card whose gift was taken is not
 * counted. With two gifts, one of them taken while its form is open, there are two cards and "1
 * available".
 */
function Gifts({ gifts, bought, onClaim }: GiftsProps) {
  // Whoever is about to mark a gift as bought keeps its card, to read that somebody else took it.
  const { rows, isListed, keep } = useKeptInPlace(gifts)
  // Tests rows and not gifts: when somebody else takes the last gift, gifts is empty, but a kept
  // card still has to tell its reader.
  if (rows.length === 0) {
    return (
      <section className="all-sorted parcel">
        <h2 className="font-display text-empty">All sorted 🎁</h2>
        <p>There aren't any available gifts left on this shared list.</p>
      </section>
    )
  }
  return (
    <Section
      title="Gift ideas"
      note={`${gifts.length} available`}
      controls={
        bought > 0 && (
          <Badge variant="bought">
            <GiftGlyph stage="bought" />
            {bought} bought
          </Badge>
        )
      }
    >
      <ul className="family-gifts">
        {rows.map((gift) => (
          <SharedGiftCard
            key={gift.id}
            gift={gift}
            isTaken={!isListed(gift)}
            onAsk={(isAsking) => keep(gift.id, isAsking)}
            onClaim={(onSettled, ...said) => onClaim(onSettled, gift.id, ...said)}
          />
        ))}
      </ul>
    </Section>
  )
}

/** Marks gifts as bought, and says what became of the last one. */
function useClaiming(token: string) {
  const queryClient = useQueryClient()
  const [status, setStatus] = useState<{ text: string; isGood: boolean } | null>(null)
  // Takes the key from the query itself, so it can't drift from the one the page reads with. The
  // promise settles when the refetch has ended, also when that failed.
  const refresh = () => queryClient.invalidateQueries({ queryKey: publicShareQuery(token).queryKey })

  /** Answers how to go on. While nobody knows whether it worked, the form asks again. */
  async function attempt(claim: Claim, onSettled: () => void): Promise<() => unknown> {
    // Both sends carry the same claim id, which is what lets the repeat count once.
    // claimSharedGift makes a new id when none is given, so it has to be passed on here.
    const send = () => resultOf(() => claimSharedGift(token, ...claim))
    const first = await send()
    // Perhaps only the answer got lost: the same claim counts once.
    const result = isInDoubt(first) ? await send() : first
    // Hands back the next step instead of taking it, so that claim and the retry given to doubt
    // share one way on. Claim runs it at once.
    return () => {
      // news is an outcome that is certain: bought, or refused with the message of the refusal.
      // After any other failure it is false, and the status falls back to problem.
      const news = result.ok
        ? { text: thanks, isGood: true }
        : isRefusal(result.error) && { text: result.error.message, isGood: false }
      const problem = isInDoubt(result) ? unconfirmedMessage : failed
      setStatus(news || { text: problem, isGood: false })
      // It is marked as bought, or somebody else was faster.
      if (news) return refresh().then(onSettled)
      // An unconfirmed claim answers with what doubt returns, any other failure with false.
      // onSettled is not called on either path, as the gift may still be free. The retry takes the
      // same claim along, id included.
      return isInDoubt(result) && doubt(null, problem, () => attempt(claim, onSettled))
    }
  }

  async function claim(onSettled: () => void, ...claim: Claim) {
    // Takes the old message off the page first. focus is a ref that runs when the paragraph is
    // mounted, so a second failure with the same text would otherwise not get the focus again.
    setStatus(null)
    const goOn = await attempt(claim, onSettled)
    return goOn()
  }

  return { status, claim }
}

const isInDoubt = (result: SaveResult<unknown>) => !result.ok && result.why === 'unconfirmed'

/**
 * The order has to match the parameters of claimSharedGift after its token, because the tuple is
 * spread into them. Gifts puts the gift id in front, and the card supplies the other two.
 */
type Claim = [giftId: string, buyerName: string, claimId: string]

const thanks = 'Gift marked as bought. Thank you! It has been removed so nobody else buys the same one.'
const failed = "That gift couldn't be marked as bought just now. Please try again."
