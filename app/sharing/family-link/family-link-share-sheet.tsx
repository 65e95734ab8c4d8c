/*
 * Lets an owner choose which of somebody's gifts go on a family link, save that choice, and hand
 * the link on. `useFamilyLink` holds the link and the choice; the sheet filters the gifts it gets
 * and draws the result. Ticking a box changes just the choice, and the link keeps its old list
 * until it is saved. That is why sharing and copying are hidden while there are unsaved changes.
 */
import { Check, Copy, Eye, Link as LinkIcon, RefreshCw, Share, ShieldCheck, Unlink } from 'lucide-react'
import { useMemo } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { countOf } from '~/app/core/text/count-of'
import { useHouseholdClaims } from '~/app/planning/claims/use-household-claims'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import type { Item, Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { toast } from '~/app/ui/notices/toast'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { shareFromDevice } from '../hand-on'
import { MadeLink } from '../made-link'
import { useFamilyLink } from './use-family-link'
import './family-link-sheet.css'

interface FamilyLinkShareSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  person: Room
  /** Their gifts of this Christmas, the newest first. */
  gifts: Item[]
}

/** Shares what is still to buy for somebody with family and friends. */
export function FamilyLinkShareSheet({ open, onOpenChange, person, gifts }: FamilyLinkShareSheetProps) {
  // What somebody keeps to themselves is on no link.
  const shareable = useMemo(
    () => gifts.filter((gift) => gift.status === 'need_to_get' && !gift.private_owner_user_id),
    [gifts],
  )
  // Gets the already filtered gifts, so a gift that was bought or is kept private can't be offered
  // from here.
  const family = useFamilyLink(person, shareable, open)
  const { link, offered, chosen, isSaved, isLoading, isBusy } = family
  // Gifts that passed the filter above but that the hook doesn't offer. With 5 shareable and 3
  // offered, the sheet says that 2 more can't be shared.
  const secret = shareable.length - offered.length
  const claims = useHouseholdClaims(person.household_id)
  // Claims by the caller and by others both count as reserved; any other state does not. The ids
  // mark gifts in the chooser and are counted in the note on the link, but they don't stop a gift
  // from being chosen.
  const reserved = shareable
    .filter((gift) => ['mine', 'theirs'].includes(claims.stateOf(gift)))
    .map(({ id }) => id)
  // Nothing can be chosen or saved while the settings load. After that the save button needs at
  // least one chosen gift and no privacy restriction, and its label follows the link: none yet,
  // active, or stopped. The part about the link itself appears once the link exists and has an
  // address.
  return (
    <Sheet open={open} onOpenChange={onOpenChange}>
      <SheetContent side="bottom">
        <SheetHeader>
          <SheetTitle>Share {person.name}'s gifts</SheetTitle>
          <SheetDescription>Create a limited family link for selected gifts in To Buy.</SheetDescription>
        </SheetHeader>
        <div className="banner">
          <ShieldCheck />
          <div>
            <p className="banner-title">Private planning stays private</p>
            <p className="banner-detail">
              The family link only shows the gifts you choose. It never shows budgets, spending, notes,
              account details, actual purchase prices, tracking details, or buyer names.
            </p>
          </div>
        </div>
        {isLoading ? (
          <p role="status" className="flex items-center gap-3 py-4">
            <span className="busy-ring text-primary" />
            Loading sharing settings…
          </p>
        ) : (
          <>
            <GiftChooser gifts={offered} chosen={chosen} reserved={reserved} onChoose={family.choose} />
            {secret > 0 && (
              <p className="text-small text-muted-foreground">
                {countOf(secret, 'more gift')} can't be shared: {secret === 1 ? "it's" : "they're"} also for
                somebody you keep secret.
              </p>
            )}
            {link.restricted && (
              <p role="status" className="banner family-link-off">
                Public family sharing is disabled whenever any household privacy restriction is active.
              </p>
            )}
            <Button
              size="lg"
              variant={link.active && isSaved ? 'secondary' : 'default'}
              disabled={chosen.length === 0 || link.restricted}
              busy={isBusy && 'Saving…'}
              onClick={family.save}
            >
              <Check />
              {!link.exists
                ? 'Create share link'
                : link.active
                  ? 'Update shared list'
                  : 'Start sharing again'}
            </Button>
            {link.exists && link.public_url && (
              <FamilyLink person={person} url={link.public_url} family={family} reserved={reserved} />
            )}
          </>
        )}
      </SheetContent>
    </Sheet>
  )
}

interface GiftChooserProps {
  gifts: Item[]
  chosen: string[]
  /** Somebody in the household is buying these. */
  reserved: string[]
  /**
   * Gets the whole new choice, not just the gift that changed.
   */
  onChoose: (ids: string[]) => void
}

function GiftChooser({ gifts, chosen, reserved, onChoose }: GiftChooserProps) {
  // True for an empty list as well, but the button that uses it is hidden then. With gifts a and b
  // and only a chosen, the button selects both; pressed again, it clears them.
  const hasAll = gifts.every(({ id }) => chosen.includes(id))
  // Ticking a box adds or removes one id and leaves the others alone, while "Select all" replaces
  // the choice with exactly the gifts listed.
  return (
    <section aria-labelledby="gifts-to-share">
      <header className="chooser-head">
        <div>
          <h3 id="gifts-to-share">Choose gifts to share</h3>
          <p>Only gifts currently in To Buy can be shared.</p>
        </div>
        {gifts.length > 0 && (
          <Button variant="ghost" onClick={() => onChoose(hasAll ? [] : gifts.map(({ id }) => id))}>
            {hasAll ? 'Clear' : 'Select all'}
          </Button>
        )}
      </header>
      {gifts.length === 0 ? (
        <div className="border-y border-border py-4">
          <p className="font-bold">Nothing in To Buy yet</p>
          <p className="text-small text-muted-foreground">Add or move a gift to To Buy first.</p>
        </div>
      ) : (
        <ul className="shareable-gifts">
          {gifts.map(({ id, name, image, image_reference, price }) => (
            <li key={id}>
              <Checkbox
                checked={chosen.includes(id)}
                onChange={({ target }) =>
                  onChoose(target.checked ? [...chosen, id] : chosen.filter((other) => other !== id))
                }
              >
                <GiftPhoto image={image_reference ?? image}>
                  <LinkIcon />
                </GiftPhoto>
                <span className="shareable-gift-name">
                  {name}
                  {image_reference && <small>Relatives won't see this photo</small>}
                </span>
                <span className="text-small text-muted-foreground">
                  {price === null ? 'Price not set' : formatMoney(price)}
                  {reserved.includes(id) && ' · Reserved'}
                </span>
              </Checkbox>
            </li>
          ))}
        </ul>
      )}
    </section>
  )
}

interface FamilyLinkProps {
  person: Room
  url: string
  family: ReturnType<typeof useFamilyLink>
  reserved: string[]
}

/** The link that was made, and what can be done with it. */
function FamilyLink({ person, url, family, reserved }: FamilyLinkProps) {
  const { link, made, isSaved, isBusy, stop, replace } = family
  // Offered for a stopped link as well as an active one, but not under a privacy restriction.
  // Stopping has no such condition, so an active link can be stopped even then.
  const newLink = (
    <Button variant="ghost" disabled={isBusy || link.restricted} onClick={replace}>
      <RefreshCw />
      New link
    </Button>
  )
  // A stopped link gets no buttons to share, copy or preview it, since its address doesn't open
  // the list.
  if (!link.active) {
    return (
      <MadeLink
        title={
          <>
            <Unlink />
            Sharing is stopped
          </>
        }
        note="The current link cannot open the list."
        more={newLink}
      />
    )
  }
  // Preview opens the link as it was last saved, so it stays available while changes are unsaved.
  // Share and copy wait for the save, so that nobody sends a list that differs from the boxes on
  // screen.
  return (
    <MadeLink
      title={
        <>
          <LinkIcon />
          Family link is active
        </>
      }
      note={whatItShows(family, reserved)}
      made={made}
      more={
        <>
          <Button asChild variant="ghost">
            <a href={url} target="_blank" rel="noopener noreferrer">
              <Eye />
              Preview
            </a>
          </Button>
          {newLink}
          <Button variant="ghost" className="text-destructive" disabled={isBusy} onClick={stop}>
            <Unlink />
            Stop sharing
          </Button>
        </>
      }
    >
      {isSaved && (
        <>
          <Button onClick={() => shareFamilyLink(person.name, url)}>
            <Share />
            Share link
          </Button>
          <Button variant="outline" onClick={() => copyFamilyLink(url)}>
            <Copy />
            Copy
          </Button>
        </>
      )}
    </MadeLink>
  )
}

/**
 * Describes what the link holds, counted from its saved ids and not from the boxes ticked on
 * screen.
 */
function whatItShows({ link, chosen, isSaved }: ReturnType<typeof useFamilyLink>, reserved: string[]) {
  const gifts = countOf(link.item_ids.length, 'gift')
  if (!isSaved) {
    // An empty choice can't be saved, so the advice there is to choose something or stop sharing,
    // instead of updating the list.
    return chosen.length === 0
      ? `The link still has ${gifts}. Choose at least one, or stop sharing.`
      : `Your changes aren't on the link yet: it still has ${gifts}. Update the shared list before you send it.`
  }
  // Of 4 gifts on the link with 1 reserved, the note says that 4 are selected and 1 is not shown.
  // `reserved` covers gifts still in To Buy, so an id on the link whose gift has moved on isn't
  // counted here.
  const leftOut = link.item_ids.filter((id) => reserved.includes(id)).length
  return leftOut > 0 ? `${gifts} selected · ${leftOut} reserved, so not shown` : `${gifts} selected`
}

/**
 * Handles its own failure, as browsers may refuse access to the clipboard. The click handlers
 * don't wait for the result, so a rejection would go unnoticed.
 */
async function copyFamilyLink(url: string) {
  try {
    await navigator.clipboard.writeText(url)
    toast.success('Link copied')
  } catch {
    toast.error("Couldn't copy the link")
  }
}

async function shareFamilyLink(name: string, url: string) {
  const text = `Here are some Christmas gift ideas for ${name}. If you buy one, mark it on the list so nobody else buys the same gift.`
  // A failure of the device's share dialog counts as not shared, which leads to copying the link
  // instead.
  const isShared = await shareFromDevice({ title: `Christmas gifts for ${name}`, text, url }).catch(
    () => false,
  )
  if (!isShared) await copyFamilyLink(url)
}
