/*
 * Turns the concepts held in ideas into a list of buttons, each of which starts a product search
 * through onChoose. Two gates come first: with no people at all it offers a link to add one, and
 * with people but nobody chosen it asks for a choice. Only past both is the list drawn, so person
 * can't be null where its name is shown. The AI button calls askAi on the same ideas object from
 * which the message and the concepts are read.
 */
import { Link } from '@tanstack/react-router'
import { Plus, Sparkles } from 'lucide-react'
import type { Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { Section } from '~/app/ui/page/section'
import type { SearchContext } from './search-context'
import type { useGiftIdeas } from './use-gift-ideas'
import { conceptWhyText, isBroadPopularQuery } from './why'

interface GiftIdeasProps {
  person: Room | null
  hasPeople: boolean
  /** Where people are added. */
  home: '/birthdays' | '/christmas'
  context: SearchContext
  ideas: ReturnType<typeof useGiftIdeas>
  /** Told what to look for, or null for a broad search. */
  onChoose: (query: string | null) => void
}

/** Ideas to start a search from. */
export function GiftIdeas({ person, hasPeople, home, context, ideas, onChoose }: GiftIdeasProps) {
  if (!hasPeople) {
    return (
      <EmptyState missing="person" title="Add your first person">
        <p>
          Gift Finder can personalise ideas and save products once there is someone to plan for. You can still
          browse verified retailer products using the search below.
        </p>
        <Button asChild>
          <Link to={home}>
            <Plus />
            Add a person
          </Link>
        </Button>
      </EmptyState>
    )
  }
  // People exist by now, so null means that nobody is chosen yet.
  if (!person) return <p className="gift-finder-note">Choose a person to use their saved gift preferences.</p>

  const { ageLabel, evidence } = context
  return (
    <Section
      title={`Ideas for ${person.name}`}
      controls={
        <Button variant="outline" busy={ideas.isLoading && 'Finding…'} onClick={() => void ideas.askAi()}>
          <Sparkles />
          AI ideas
        </Button>
      }
    >
      <p className="helper-line">
        Browse ideas based on the saved profile and anything you added for this search. Nothing is learned
        from past gifts or added automatically.
      </p>
      <p role="status" className="gift-ideas-message">
        {ideas.message}
      </p>
      <ul className="gift-ideas">
        {ideas.concepts.map((concept) => {
          // A broad query goes to onChoose as null instead of its own words. The title hangs on
          // the same flag, so what a button says and what it starts stay in step.
          const isBroad = isBroadPopularQuery(concept.searchQuery)
          // With an ageLabel of "7" this reads "Gift ideas for age 7"; with none it names no age.
          const broadTitle = ageLabel ? `Gift ideas for age ${ageLabel}` : 'Broad gift ideas'
          return (
            <li key={`${concept.source} ${concept.searchQuery}`}>
              <button type="button" onClick={() => onChoose(isBroad ? null : concept.searchQuery)}>
                <strong>{isBroad ? broadTitle : concept.title}</strong>
                <span>Why: {conceptWhyText(concept, evidence, ageLabel)}</span>
              </button>
            </li>
          )
        })}
      </ul>
    </Section>
  )
}
