import { useEffect, useRef } from 'react'
import { GiftCard, type GiftCardProps } from '~/app/planning/gift-card/gift-card'
import type { Item } from '~/app/planning/records'
import { useKeptInHistory } from '../kept-in-history'
import { GiftReminder } from './gift-reminder'

const atOnce = 24

interface FoundGiftsProps extends Omit<GiftCardProps, 'item' | 'isPast' | 'fact'> {
  gifts: readonly Item[]
  isPast: (gift: Item) => boolean
  /** Says what each has a reminder for. */
  showReminders: boolean
  /** Nobody changes it any more, but for what its own page offers. */
  isMemory: (gift: Item) => boolean
  /** What was asked for: another question starts at the top. */
  asked: string
}

/** As many gifts as people scroll to, however many there are. */
export function FoundGifts({
  gifts,
  isPast,
  isMemory,
  asked,
  rooms,
  showRecipients,
  showReminders,
  ...actions
}: FoundGiftsProps) {
  const [shown, setShown] = useKeptInHistory('gifts shown', { asked, count: atOnce })
  const count = shown.asked === asked ? shown.count : atOnce
  const end = useRef<HTMLDivElement>(null)
  const hasMore = gifts.length > count
  useEffect(() => {
    if (!end.current || !hasMore) return
    const near = new IntersectionObserver(
      ([place]) => place?.isIntersecting && setShown({ asked, count: count + atOnce }),
      { rootMargin: '1200px' },
    )
    near.observe(end.current)
    return () => near.disconnect()
  }, [hasMore, asked, count, setShown])
  return (
    <>
      <ul className="gift-rows">
        {gifts.slice(0, count).map((gift) => (
          <li key={gift.id}>
            <GiftCard
              item={gift}
              isPast={isPast(gift)}
              {...{ rooms, showRecipients }}
              fact={showReminders && <GiftReminder item={gift} />}
              {...(isMemory(gift) ? {} : actions)}
            />
          </li>
        ))}
      </ul>
      <div ref={end} />
    </>
  )
}
