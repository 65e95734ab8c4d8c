/*
 * Lists the people of the plan as tiles, with controls to sort them, add one or visit the archive.
 * The sort comes from what this user last chose, and is applied on each render to the rooms handed
 * in. Tiles are filled in up to a growing count, while the list items exist from the start. With
 * nobody in the list, an invitation to add the first person takes the list's place and uses its
 * own callback.
 */
import { Link } from '@tanstack/react-router'
import { Archive, Plus } from 'lucide-react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import type { Item, Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { Select } from '~/app/ui/fields/select'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { Section } from '~/app/ui/page/section'
import { useGrowingCount } from '~/app/ui/page/use-growing-count'
import { ChristmasPersonTile } from './christmas-person-tile'
import { PEOPLE_SORT_OPTIONS, sortPeople, usePeopleSort } from './people-sort'

interface ChristmasPeopleProps {
  people: Room[]
  /**
   * Keyed by room id. A room may have no entry, in which case its tile gets undefined and treats
   * it as no gifts.
   */
  giftsByRoom: Record<string, Item[]>
  hasArchive: boolean
  onAdd: () => void
  /**
   * Separate from `onAdd`, so that the empty list can lead into the guided start while the button
   * in the header keeps opening the plain dialog.
   */
  onAddFirst: () => void
}

export function ChristmasPeople({
  people,
  giftsByRoom,
  hasArchive,
  onAdd,
  onAddFirst,
}: ChristmasPeopleProps) {
  const [sort, chooseSort] = usePeopleSort(useSignedInUser().id)
  // How many places get a tile: with 3, places 0, 1 and 2 are filled and later list items stay
  // empty. Places are counted after sorting, so a new sort can change who is among them.
  const shown = useGrowingCount(people.length)
  // Sorting is offered once there is somebody to sort. The archive link depends on `hasArchive`
  // alone, so archived people can still be reached when the current list is empty.
  const controls = (
    <>
      {people.length > 0 && (
        <span className="mr-auto flex items-center gap-1 text-small text-muted-foreground">
          Sort:
          <Select
            plain
            aria-label="Sort people"
            className="text-foreground"
            value={sort}
            onChange={(event) => chooseSort(event.target.value)}
          >
            {PEOPLE_SORT_OPTIONS.map(({ value, label }) => (
              <option key={value} value={value}>
                {label}
              </option>
            ))}
          </Select>
        </span>
      )}
      {hasArchive && (
        <Button asChild variant="ghost" size="icon" className="text-muted-foreground">
          <Link to="/archived-people" aria-label="Archived people">
            <Archive />
          </Link>
        </Button>
      )}
      <Button variant="secondary" aria-label="Add person to Christmas" onClick={onAdd}>
        <Plus />
        Add person
      </Button>
    </>
  )
  // The note reads "0 people", "1 person" or "2 people". `aria-labelledby` would outrank
  // `aria-label` in naming the section, so it is passed as undefined beside it.
  return (
    <Section
      title="People"
      aria-label="People to buy for"
      aria-labelledby={undefined}
      note={`${people.length} ${people.length === 1 ? 'person' : 'people'}`}
      controls={controls}
    >
      {people.length === 0 ? (
        <EmptyState missing="person" title="Add your first person">
          <p>
            Start your Christmas list 🎄. Add someone you buy for. Only their name is needed. You can add gift
            ideas and budgets later.
          </p>
          <Button onClick={onAddFirst}>Add my first person</Button>
        </EmptyState>
      ) : (
        <ul className="person-tags">
          {sortPeople(people, sort).map((room, place) => (
            // Each has its place from the start, or Back couldn't lead to it.
            <li key={room.id}>
              {place < shown && <ChristmasPersonTile room={room} items={giftsByRoom[room.id]} />}
            </li>
          ))}
        </ul>
      )}
    </Section>
  )
}
