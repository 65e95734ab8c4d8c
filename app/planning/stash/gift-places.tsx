/*
 * Groups the held gifts by storage location and lets a named group be renamed in a sheet. The key
 * of the group being renamed is the state that opens the sheet, and the group itself is looked up
 * again from the current gifts. When the sheet closes it hands over the new name, which is kept in
 * a ref until the sheet is gone and focus can move to the group under that name.
 */
import { Link } from '@tanstack/react-router'
import { ChevronRight } from 'lucide-react'
import { useMemo, useRef, useState } from 'react'
import { countOf } from '~/app/core/text/count-of'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { Section } from '~/app/ui/page/section'
import { useOpened } from '../forms/opened'
import {
  getStorageLocationKey,
  groupGiftsByLocation,
  type StorageLocationGroup,
} from '../hiding-places/storage-locations'
import { usePlansNow } from '../past-gifts/use-plans-now'
import { recipientsAndOccasion } from '../people/recipient-names'
import type { Item, Room } from '../records'
import type { PlanningView } from '../use-planning'
import './gift-places.css'

/**
 * The sheet's code is behind import(), so it is requested when openedLater runs this loader and
 * not together with this page. The second function picks the prop that holds the open place.
 */
const RenameLocationSheet = openedLater(
  async () => (await import('./rename-location-sheet')).RenameLocationSheet,
  ({ place }) => place,
)

/** Every gift at home, by the place where it is hidden. */
export function GiftPlaces({ planning }: { planning: PlanningView }) {
  const { heldGifts, planOf } = usePlansNow(planning)
  // A key and not the group, so that a refresh of the gifts leads to the current group instead of
  // an old copy.
  const [renamed, setRenamed] = useState<string | null>(null)
  const section = useRef<HTMLElement>(null)
  // A ref is enough, because the name is read only in followRenamed and changes nothing on the
  // screen.
  const newName = useRef<string>(undefined)
  const places = useMemo(() => groupGiftsByLocation(heldGifts), [heldGifts])
  // The lookup finds nothing once no group has this key, for example after its gifts have moved to
  // another name.
  const place = useOpened(
    renamed,
    places.find(({ key }) => key === renamed),
  )
  /** The place stands elsewhere under its new name: whoever gave it that stays with it. */
  const followRenamed = () => {
    // The key is escaped because it is put inside a quoted attribute selector, where a quotation
    // mark in it would end the value early. If no such group or button is there, the focus call is
    // skipped.
    const key = CSS.escape(getStorageLocationKey(newName.current))
    section.current?.querySelector<HTMLElement>(`[data-place="${key}"] button`)?.focus()
  }
  return (
    <Section ref={section} title="Where the gifts are">
      <p className="text-small text-muted-foreground">
        Gifts still with you, grouped by where they are now. A missing location is fine. Add one only when it
        helps.
      </p>
      {places.length === 0 && (
        <EmptyState missing="gifts" title="No bought gifts to locate right now" className="mt-heading">
          <p>When a bought gift is with you, it appears here. Adding where you put it is optional.</p>
        </EmptyState>
      )}
      {places.map((place) => (
        <GiftPlace
          key={place.key}
          place={place}
          people={planning.rooms}
          planOf={planOf}
          onRename={() => setRenamed(place.key)}
        />
      ))}
      <RenameLocationSheet
        planning={planning}
        place={place}
        onClose={(location) => {
          // Stored before the sheet closes, as onGone reads it afterwards. Cancelling passes no
          // name, which also clears the one left by an earlier rename.
          newName.current = location
          setRenamed(null)
        }}
        onGone={followRenamed}
      />
    </Section>
  )
}

interface GiftPlaceProps {
  place: StorageLocationGroup<Item>
  people: Room[]
  planOf: (gift: Item) => string
  onRename: () => void
}

function GiftPlace({ place: { key, location, items }, people, planOf, onRename }: GiftPlaceProps) {
  return (
    <section className="gift-place" data-place={key}>
      <header>
        <div>
          <p className="text-support text-muted-foreground">Where is it?</p>
          <h3 className="font-display text-tile">{location ?? 'Location not added'}</h3>
          <p className="text-support text-muted-foreground">
            {countOf(items.length, 'gift')} · {items.filter((gift) => gift.wrapped).length} wrapped
          </p>
        </div>
        {location && (
          <Button variant="ghost" onClick={onRename}>
            Rename<span className="sr-only"> {location}</span>
          </Button>
        )}
      </header>
      <ul>
        {items.map((gift) => (
          <li key={gift.id}>
            <Link to="/gift/$itemId" params={{ itemId: gift.id }}>
              <span>
                <span className="font-medium">{gift.name}</span>
                <small>
                  {recipientsAndOccasion(gift, people, planOf) || 'Unassigned'} · Bought ·{' '}
                  {gift.wrapped ? 'Wrapped' : 'Not wrapped'}
                </small>
              </span>
              <ChevronRight />
            </Link>
          </li>
        ))}
      </ul>
    </section>
  )
}
