/*
 * Shows up to two buttons on a gift that has been bought, one for its delivery and one for its
 * wrapping. The outer component decides which of them apply and binds the gift and the flag into
 * each click, and the inner one draws its flag from a lookup table. No state is kept here, so a
 * button changes its look when the gift passed in has changed.
 */
import { Check, Gift, Package, PackageCheck } from 'lucide-react'
import { isHandmadeItem } from '../gifts/gift-type'
import type { Item } from '../records'
import './progress-toggle.css'

interface ProgressTogglesProps {
  item: Item
  onToggle: ((item: Item, flag: 'delivered' | 'wrapped') => void) | undefined
  /** Leaves out the wrapping. */
  onlyDelivery?: boolean
}

/** What happened to a gift since it was bought, to switch on and off. */
export function ProgressToggles({ item, onToggle, onlyDelivery }: ProgressTogglesProps) {
  if (!onToggle || item.status !== 'bought' || item.purchased_by_other) return null
  // A gift already marked as delivered keeps this button even if it was never marked as ordered,
  // so that the mark can be taken back.
  const comesByPost = !isHandmadeItem(item) && (item.ordered || item.delivered)
  return (
    <>
      {comesByPost && (
        <ProgressToggle
          name={item.name}
          flag="delivered"
          isOn={item.delivered}
          onToggle={() => onToggle(item, 'delivered')}
        />
      )}
      {!onlyDelivery && (
        <ProgressToggle
          name={item.name}
          flag="wrapped"
          isOn={item.wrapped}
          onToggle={() => onToggle(item, 'wrapped')}
        />
      )}
    </>
  )
}

const looks = {
  delivered: { on: [PackageCheck, 'Delivered'], off: [Package, 'Deliver'] },
  wrapped: { on: [Check, 'Wrapped'], off: [Gift, 'Wrap'] },
} as const

interface ProgressToggleProps {
  name: string
  flag: 'delivered' | 'wrapped'
  isOn: boolean
  onToggle: () => void
}

function ProgressToggle({ name, flag, isOn, onToggle }: ProgressToggleProps) {
  const [Icon, word] = looks[flag][isOn ? 'on' : 'off']
  return (
    <button
      type="button"
      className="button progress-toggle"
      data-variant="outline"
      data-on={isOn ? flag : undefined}
      onClick={onToggle}
    >
      <Icon />
      {word}
      <span className="sr-only">
        : Mark {name} as {isOn && 'not'} {flag}
      </span>
    </button>
  )
}
