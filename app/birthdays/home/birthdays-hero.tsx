/*
 * Draws the top of the birthdays home: the menu, the title, a search link already scoped to
 * birthdays, an add button and a short intro. It keeps no state of its own; pressing add calls
 * onAdd, and the page decides what opens.
 */
import { Link } from '@tanstack/react-router'
import { Plus, Search } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { Balloons } from '~/app/ui/shapes/balloons'
import { BirthdayMenu } from './birthday-menu'
import '~/app/ui/page/planner-hero.css'
import './birthdays-hero.css'

export function BirthdaysHero({ onAdd }: { onAdd: () => void }) {
  return (
    <header className="planner-hero birthdays-hero">
      <div className="planner-hero-bar">
        <BirthdayMenu />
        <h1 className="font-display text-planner">Birthdays</h1>
        <Button asChild variant="ghost" size="icon">
          <Link to="/search" search={{ scope: 'birthday' }} aria-label="Search birthday gifts">
            <Search />
          </Link>
        </Button>
        <Button variant="ghost" size="icon" aria-label="Add birthday" onClick={onAdd}>
          <Plus />
        </Button>
      </div>
      <BirthdayHomeIntro />
    </header>
  )
}

/**
 * Screen readers skip an element that is aria-hidden even if it has a label, which is why
 * aria-hidden is passed as undefined beside the balloons' role and label.
 */
function BirthdayHomeIntro() {
  return (
    <div data-birthday-home-intro data-focus-mode-standard>
      <h2 className="font-display text-section">Make every birthday extra special</h2>
      <p>Plan, shop and stay organised for every celebration.</p>
      <Balloons
        held
        role="img"
        aria-hidden={undefined}
        aria-label="Three soft birthday balloons with confetti"
      />
    </div>
  )
}
