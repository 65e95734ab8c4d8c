/*
 * Shows the head of the Christmas planner, with the way back and the menu above the title. The
 * caller's year goes into the texts and on to the menu, which uses it to decide whether a new
 * Christmas is offered.
 */
import { BackLink } from '~/app/ui/page/page-bar'
import { Bow } from '~/app/ui/shapes/bow'
import { ChristmasMenu } from './christmas-menu'
import '~/app/ui/page/planner-hero.css'

export function ChristmasHero({ year }: { year: number }) {
  return (
    <header className="parcel planner-hero">
      <Bow />
      <div className="planner-hero-bar">
        <BackLink to="/all-plans">My Lists</BackLink>
        <ChristmasMenu year={year} />
      </div>
      <div className="planner-hero-text">
        <p className="text-eyebrow">OUR CHRISTMAS PLANNER ♡</p>
        <h1 className="font-display text-planner sm:text-page">Christmas {year} 🎄</h1>
        <p>25 December {year} · Christmas gifts</p>
        <p data-tagline>✦ Make Christmas magical</p>
      </div>
    </header>
  )
}
