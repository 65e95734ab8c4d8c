/*
 * Shows a card that leads to the offers with `advent` set in the search. The link is empty and
 * stretched over the section, which has to stay `relative` for that, so a click on the card
 * follows it. Its label gives it a name.
 */
import { Link } from '@tanstack/react-router'
import { ArrowRight } from 'lucide-react'

export function AdventCalendarsCard() {
  return (
    <section
      aria-label="Advent Calendars"
      className="relative flex items-center gap-4 border-y border-border py-row"
    >
      <Link
        to="/offers"
        search={{ advent: true }}
        aria-label="Browse Advent Calendars"
        className="absolute inset-0"
      />
      <span aria-hidden="true" className="font-display text-count text-primary-deep">
        24
      </span>
      <span className="grow">
        <strong className="block text-gift font-bold">Advent Calendars</strong>
        <span className="block text-small text-muted-foreground">
          Discover festive countdown gifts and treats.
        </span>
        <span className="text-small font-medium text-primary-deep">Explore calendars</span>
      </span>
      <ArrowRight />
    </section>
  )
}
