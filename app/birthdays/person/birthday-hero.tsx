/*
 * Draws the head of a person's birthday page, with the date, the countdown and the age above
 * whatever the caller passes as children. The age reached at the next birthday sets the band,
 * which picks the decoration and is also written to `data-age-band`. Where the age is unknown the
 * band is `adult`, so there is no decoration, and the milestone badge and the line about turning
 * an age are left out.
 */
import { PartyPopper, Sparkles } from 'lucide-react'
import type { ReactNode } from 'react'
import { AddGiftButton } from '~/app/people/gift-list/add-gift-button'
import { tellApart } from '~/app/planning/people/person'
import '~/app/planning/people/person-hero.css'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { dayOf, type nextBirthday } from '~/app/planning/people/birthday'
import type { Room } from '~/app/planning/records'
import { Badge } from '~/app/ui/badge'
import { ageTurning } from '../age'
import { birthdayAgeBand, formatBirthdayCountdown, MILESTONE_AGES } from './birthday-words'
import './birthday-hero.css'

interface BirthdayHeroProps {
  person: Room
  /**
   * Can't be null, so the caller has to deal with a person without a known birthday before drawing
   * this.
   */
  next: NonNullable<ReturnType<typeof nextBirthday>>
  /** Left out where nothing can be added. */
  onAddGift: (() => void) | undefined
  children: ReactNode
}

/** The person's tag, grown large: the younger they are, the more festive. */
export function BirthdayHero({ person, next, onAddGift, children }: BirthdayHeroProps) {
  // The age in the year of that birthday, not today's: born in 2014 with the next birthday in 2027
  // gives 13. A first year gives 0, which is a real age, so the checks below compare with null
  // instead of testing for a truthy value.
  const age = ageTurning(person.birth_year, next.year)
  const band = birthdayAgeBand(age)
  // Band and milestone are independent: 18 gets sparkles and the badge, 30 only the badge, 12 only
  // confetti.
  return (
    <section aria-label={person.name} data-person-hero="birthday" data-age-band={band}>
      {band === 'child' && <Confetti />}
      {band === 'young' && <Sparkles className="birthday-mark" />}
      <header>
        <PersonAvatar room={person} size="large" />
        <div className="min-w-0">
          <p className="flex flex-wrap items-center gap-x-2 text-support font-bold text-primary-deep">
            {tellApart(person, `Birthday ${next.year}`)}
            {age !== null && MILESTONE_AGES.includes(age) && <Badge variant="secondary">Milestone ✨</Badge>}
          </p>
          <h1 className="font-display text-person">{person.name}</h1>
        </div>
      </header>
      <div className="person-hero-figures">
        <div className="text-muted-foreground">
          <p>
            🎂 {dayOf(next)} · {formatBirthdayCountdown(next.days)}
          </p>
          {age !== null && (
            <p>
              Turning {age}
              {{ child: ' 🎈', young: ' ✨', adult: '' }[band]}
            </p>
          )}
        </div>
        {onAddGift && <AddGiftButton mode="birthday" onAdd={onAddGift} />}
      </div>
      {children}
    </section>
  )
}

/**
 * Ornament only, so it is hidden from screen readers.
 */
function Confetti() {
  return (
    <span className="birthday-confetti" aria-hidden="true">
      <PartyPopper />
      <svg viewBox="0 0 84 50" width="84" height="50" fill="none" strokeWidth="3" aria-hidden="true">
        <path stroke="#8B6BC4" d="m24 3 6 4M45 24l1 7M80 4l-5 5" />
        <path stroke="#E2A25C" d="m10 16 5 4M50 3l-3 6M68 38l6-3" />
        <path stroke="#5E9C73" d="m28 18 2 6M62 9l6 4" />
        <path stroke="#6F9BD8" d="m2 30 7-1M33 38l5 5M58 22l-4 6" />
      </svg>
    </span>
  )
}
