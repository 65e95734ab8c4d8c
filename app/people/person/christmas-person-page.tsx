/*
 * Finds the person from the address among the planning rooms and shows their plan, a loading
 * placeholder or a note that they weren't found.
 */
import { Link, useParams } from '@tanstack/react-router'
import { useEffect } from 'react'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import { usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'
import { PersonPlan } from './person-plan'

export function ChristmasPersonPage() {
  const { roomId } = useParams({ from: '/_authenticated/person/$roomId' })
  const planning = usePlanning()
  const person = useWhileTyping(planning.rooms.find((room) => room.id === roomId))
  // The void drops what the call returns, since React takes an effect's return value for a cleanup
  // function.
  useEffect(() => void setPlanningMode('christmas'), [])

  if (planning.isLoading && !person) {
    return (
      <Loading label="Loading this person's gifts" className="mt-12">
        <Skeleton className="h-96 rounded-hero" />
      </Loading>
    )
  }
  // The key gives each person a fresh plan. Without it, going straight from one person to another
  // would keep state such as an open edit form.
  if (person) return <PersonPlan key={person.id} person={person} planning={planning} />
  return (
    <div className="grid justify-items-start gap-4 py-8">
      <h1 className="font-display text-empty">We couldn't find this person in your Christmas plan.</h1>
      <Button asChild variant="secondary">
        <Link to="/christmas">Back to Christmas</Link>
      </Button>
    </div>
  )
}
