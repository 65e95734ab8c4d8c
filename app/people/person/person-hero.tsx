/*
 * Heads a person's page with their avatar, name, gift counts and birthday, next to the buttons for
 * sharing and adding. The caller decides what may be done by passing or leaving out the buttons'
 * parts, and fills the space underneath with its own content.
 */
import { Cake } from 'lucide-react'
import type { ReactNode } from 'react'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { formatBirthday } from '~/app/planning/people/birthday'
import { tellApart } from '~/app/planning/people/person'
import type { Item, Room } from '~/app/planning/records'
import { AddGiftButton } from '../gift-list/add-gift-button'
import { countGifts } from '../gift-list/gift-counts'
import '~/app/planning/people/person-hero.css'

interface PersonHeroProps {
  person: Room
  gifts: Item[]
  /** Left out where nothing can be added. */
  onAddGift: (() => void) | undefined
  /** The button that shares their list, for whoever may. */
  sharing: ReactNode
  /**
   * Shown last, inside the same labelled section as the name and the figures.
   */
  children: ReactNode
}

/** The person's tag, grown large. */
export function PersonHero({ person, gifts, onAddGift, sharing, children }: PersonHeroProps) {
  // The total on the page is the length of the list, not the sum of these counts. Of 5 gifts, 2
  // may be to buy and 1 bought, and the other 2 go unnamed if they are ideas. Returned gifts are
  // mentioned only when there are some.
  const { toBuy, bought, returned } = countGifts(gifts)
  return (
    <section aria-label={person.name} data-person-hero="christmas">
      <header>
        <PersonAvatar room={person} size="large" />
        <div className="min-w-0">
          <p className="text-support font-bold text-primary-deep">{tellApart(person, 'Christmas list')}</p>
          <h1 className="font-display text-person">{person.name}</h1>
        </div>
      </header>
      <div className="person-hero-figures">
        <div className="text-muted-foreground">
          <p>
            {gifts.length} {gifts.length === 1 ? 'gift' : 'gifts'} · {toBuy} to buy · {bought} bought
            {returned > 0 && ` · ${returned} returned`}
          </p>
          {person.birthday_day && person.birthday_month && (
            <p className="flex items-center gap-2">
              <Cake className="size-4" />
              {formatBirthday(person)}
            </p>
          )}
        </div>
        <div className="person-hero-buttons">
          {sharing}
          {onAddGift && <AddGiftButton onAdd={onAddGift} />}
        </div>
      </div>
      {children}
    </section>
  )
}
