/*
 * Lets somebody toggle interests for one search, either on a short line of chips or in a sheet
 * with grouped and searchable ones. The parent owns the selection: both places draw from the same
 * selected array and report presses through onToggle, so they can't disagree. Only whether the
 * sheet is open and what was typed in it are kept here. The maximum is merely displayed, so
 * holding the selection to it is up to the handler of onToggle.
 */
import { type Ref, useEffect, useRef, useState } from 'react'
import { Button } from '~/app/ui/button'
import { SearchInput } from '~/app/ui/fields/search-input'
import {
  Sheet,
  SheetContent,
  SheetDescription,
  SheetFooter,
  SheetHeader,
  SheetTitle,
  SheetTrigger,
} from '~/app/ui/overlays/sheet'
import { uniqueIgnoringCase } from '../words/preference-list'
import { INTEREST_GROUPS } from './interests'
import { ToggleChip } from './toggle-chip'

interface InterestPickerProps {
  roomName: string
  choices: string[]
  selected: string[]
  maxSelections: number
  onToggle: (label: string) => void
}

/**
 * Limits the chips on the line, and also how many of the choices are considered for it.
 */
const SUGGESTED = 6

/** A few interests to add, and all the others in a sheet. */
export function InterestPicker(props: InterestPickerProps) {
  const { choices, selected, maxSelections, onToggle } = props
  // Selected labels come first and push suggestions out. With two selected that are not among the
  // first six choices, the line shows those two and four choices. A selected label that is also
  // among the six appears once.
  const suggested = uniqueIgnoringCase([...selected, ...choices.slice(0, SUGGESTED)]).slice(0, SUGGESTED)
  // The effect below needs the element itself to scroll it back to the left.
  const line = useRef<HTMLDivElement>(null)
  // What was chosen comes first, which may be out of sight.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when something was chosen
  useEffect(() => void line.current?.scrollTo({ left: 0 }), [selected.length])
  return (
    <fieldset className="search-choices">
      <h3>Suggested interests</h3>
      {selected.length > 0 && (
        <p>
          {selected.length} of {maxSelections} selected
        </p>
      )}
      <Interests
        ref={line}
        labels={suggested}
        selected={selected}
        onToggle={onToggle}
        className="chip-line"
      />
      <AllInterests {...props} />
    </fieldset>
  )
}

function AllInterests({ roomName, choices, selected, maxSelections, onToggle }: InterestPickerProps) {
  const [isOpen, setOpen] = useState(false)
  const [typed, setTyped] = useState('')
  // The sheet's own opening and closing and the Done button all come through here, so an earlier
  // search is gone when the sheet opens again.
  const open = (opens: boolean) => {
    setOpen(opens)
    setTyped('')
  }
  // Empty text matches every interest, as each string includes the empty one. Whether it is empty
  // is also part of each group's key below, so groups are made anew, unfolded or folded, when a
  // search begins or ends, but not with each further letter.
  const search = typed.trim().toLowerCase()
  // Lower case on both sides lets a choice match a group's label whatever its capitals. The
  // spelling shown is the group's.
  const offered = new Set(choices.map((choice) => choice.toLowerCase()))
  // An interest is listed only if it is among the choices and contains the search. Typing "foot"
  // leaves Football under its title, and groups with nothing left are dropped, which is also how
  // the notice for no matches is decided.
  const groups = INTEREST_GROUPS.map(({ title, interests }) => ({
    title,
    interests: interests
      .map((interest) => ({ interest, name: interest.toLowerCase() }))
      .filter(({ name }) => offered.has(name) && name.includes(search))
      .map(({ interest }) => interest),
  })).filter(({ interests }) => interests.length > 0)

  return (
    <Sheet open={isOpen} onOpenChange={open}>
      <SheetTrigger asChild>
        <Button variant="link" className="justify-self-start px-0">
          Browse all interests ›
        </Button>
      </SheetTrigger>
      <SheetContent side="bottom">
        <SheetHeader>
          <SheetTitle>Browse interests</SheetTitle>
          <SheetDescription>
            Choose up to {maxSelections}. These only affect this search. {roomName}'s profile won't change.
          </SheetDescription>
        </SheetHeader>
        <div className="all-interests">
          <SearchInput
            placeholder="Search interests"
            aria-label="Search interests"
            value={typed}
            onChange={({ target }) => setTyped(target.value)}
          />
          {selected.length > 0 && (
            <section aria-label="Selected for this search">
              <h3>Selected for this search</h3>
              <Interests labels={selected} selected={selected} onToggle={onToggle} />
            </section>
          )}
          {groups.map(({ title, interests }) => (
            <details key={`${title} ${!!search}`} open={!!search} className="interest-group">
              <summary>
                {title}
                <span aria-hidden="true">›</span>
              </summary>
              <Interests labels={interests} selected={selected} onToggle={onToggle} />
            </details>
          ))}
          {groups.length === 0 && <p>No interests match “{typed.trim()}”.</p>}
        </div>
        <SheetFooter>
          <Button size="lg" onClick={() => open(false)}>
            Done · {selected.length} selected
          </Button>
        </SheetFooter>
      </SheetContent>
    </Sheet>
  )
}

interface InterestsProps extends Pick<InterestPickerProps, 'selected' | 'onToggle'> {
  /**
   * Given only for the suggested line, which has to be scrolled.
   */
  ref?: Ref<HTMLDivElement>
  labels: string[]
  className?: string
}

/**
 * A chip shows as selected only when its label is in selected letter for letter, capitals
 * included.
 */
const Interests = ({
  ref,
  labels,
  selected,
  onToggle,
  className = 'flex flex-wrap gap-2',
}: InterestsProps) => (
  <div ref={ref} className={className}>
    {labels.map((label) => (
      <ToggleChip
        key={label}
        label={label}
        selected={selected.includes(label)}
        onClick={() => onToggle(label)}
      />
    ))}
  </div>
)
