/*
 * Shows one gift of a shared list and lets a visitor mark it as bought. The card swaps its buttons
 * for a question with an optional name, and tells its parent whenever that question opens or
 * closes. Confirming passes the name up through the card, which adds the claim's id and a callback
 * that closes the question.
 */
import { ExternalLink, Gift, X } from 'lucide-react'
import { useEffect, useId, useRef, useState } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { newId } from '~/app/core/new-id'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { Form } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { useOnce } from '~/app/ui/use-once'
import type { PublicSharedGift } from './shared-list'

interface SharedGiftCardProps {
  gift: PublicSharedGift
  /** Somebody else bought it, or is about to. */
  isTaken: boolean
  /**
   * Called with true when the question opens and with false when it closes, whether by cancelling
   * or by settling the claim.
   */
  onAsk: (isAsking: boolean) => void
  /** Calls `onSettled` once there is nothing more to say. */
  onClaim: (onSettled: () => void, buyerName: string, claimId: string) => Promise<unknown>
}

export function SharedGiftCard({ gift, isTaken, onAsk, onClaim }: SharedGiftCardProps) {
  // Undefined until the question is first opened, false after it was closed. The difference keeps
  // the buttons from taking the focus when the page loads, yet returns it to them after closing.
  const [isAsking, setAsking] = useState<boolean>()
  const nameId = useId()
  const ask = (isAsking: boolean) => {
    setAsking(isAsking)
    onAsk(isAsking)
  }
  // Lives as long as the card: its answer may get lost, and the question be closed and opened again.
  const [claimId] = useState(newId)
  // Without a usable address there is no shop button; the gift can still be marked as bought.
  const shop = safeExternalUrl(gift.retailer_url)
  // The brand stands in when the retailer has no name, and the line is left out when both are
  // missing.
  const from = gift.retailer_name || gift.brand
  return (
    <li className="family-gift">
      <GiftPhoto image={gift.image}>
        <Gift className="size-8" />
      </GiftPhoto>
      <div>
        <h3 id={nameId}>{gift.name}</h3>
        {from && <p className="text-small text-muted-foreground">{from}</p>}
        <div className="family-gift-facts">
          {gift.price !== null && <strong>{formatMoney(gift.price)}</strong>}
          {gift.price_ex_vat && <Badge variant="outline">Ex VAT</Badge>}
          {gift.quantity > 1 && <Badge variant="outline">×{gift.quantity}</Badge>}
          {optionsOf(gift).map(([name, value]) => (
            <Badge key={name} variant="outline">
              {name}: {value}
            </Badge>
          ))}
        </div>
      </div>
      {isAsking ? (
        <BuyingQuestion
          nameId={nameId}
          isTaken={isTaken}
          onClose={() => ask(false)}
          onClaim={(name) => onClaim(() => ask(false), name, claimId)}
        />
      ) : (
        <div className="family-gift-buttons">
          {shop && (
            <Button asChild variant="outline">
              <a href={shop} target="_blank" rel="noopener noreferrer">
                View at shop
                <ExternalLink />
              </a>
            </Button>
          )}
          <Button
            variant="secondary"
            aria-describedby={nameId}
            // After the question was closed.
            autoFocus={isAsking === false}
            onClick={() => ask(true)}
          >
            I've bought this
          </Button>
        </div>
      )}
    </li>
  )
}

interface BuyingQuestionProps {
  /** Where the gift's name stands. */
  nameId: string
  /**
   * The warning it brings is held back while the visitor's own claim is under way, so that claim
   * can't show up as somebody else's. It doesn't block the form: whoever has bought the gift
   * already can still say so.
   */
  isTaken: boolean
  onClose: () => void
  onClaim: (buyerName: string) => Promise<unknown>
}

/** Takes the place of the card's buttons. What was typed stays when it fails. */
function BuyingQuestion({ nameId, isTaken, onClose, onClaim }: BuyingQuestionProps) {
  const titleId = useId()
  const [name, setName] = useState('')
  // The running claim keeps the button busy, and the typed name stays in state until the question
  // is unmounted.
  const [isBusy, once] = useOnce()
  const form = useRef<HTMLFormElement>(null)
  // The button that was pressed is gone by now, so the focus moves to the form, which takes it
  // through its negative tab index. Screen readers then read out the question and the gift's name.
  useEffect(() => form.current?.focus(), [])

  return (
    <Form
      ref={form}
      tabIndex={-1}
      aria-labelledby={titleId}
      aria-describedby={nameId}
      className="buying-question"
      onSubmit={() => once(() => onClaim(name))}
    >
      <h4 id={titleId}>Mark this gift as bought?</h4>
      <p role="status">
        {isTaken && !isBusy
          ? 'Someone has already taken care of that gift. Please choose another, unless you have bought it already.'
          : 'It will disappear so nobody else buys the same gift.'}
      </p>
      <Button
        type="button"
        variant="ghost"
        size="icon"
        aria-label="Cancel marking this gift as bought"
        onClick={onClose}
      >
        <X />
      </Button>
      <FormField
        label={
          <>
            Your name <span className="font-normal">(optional, only the list owner sees this)</span>
          </>
        }
      >
        <Input
          maxLength={80}
          autoComplete="name"
          placeholder="e.g. Auntie Jo"
          value={name}
          onChange={({ target }) => setName(target.value)}
        />
      </FormField>
      <Button size="lg" busy={isBusy && 'Marking as bought…'}>
        Yes, I've bought it
      </Button>
    </Form>
  )
}

/**
 * The chosen options as pairs of name and text, with blank ones left out. A size of " M " and a
 * colour of null give just the size, as "M"; a gift without options gives an empty list.
 */
const optionsOf = ({ selected_options }: PublicSharedGift) =>
  Object.entries(selected_options ?? {}).flatMap(([name, value]) => {
    const text = String(value ?? '').trim()
    // `flatMap` removes the outer array: one pair is added, or nothing.
    return text ? [[name, text] as const] : []
  })
