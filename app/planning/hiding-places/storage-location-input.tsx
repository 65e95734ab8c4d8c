import { type ComponentProps, useId, useMemo } from 'react'
import { Input } from '~/app/ui/fields/input'
import { usePlanning } from '../use-planning'
import { listStorageLocationSuggestions, matchStorageLocation } from './storage-locations'

interface StorageLocationInputProps extends Omit<ComponentProps<'input'>, 'value' | 'onChange' | 'list'> {
  value: string
  onChange: (text: string) => void
  /** The gift that is being hidden: its own place is no suggestion. */
  excludeItemId?: string
}

/** Where a gift is hidden. Places in use are suggested, and typed in any way they stay one place. */
export function StorageLocationInput({
  value,
  onChange,
  excludeItemId,
  ...input
}: StorageLocationInputProps) {
  const { allItems } = usePlanning()
  const listId = useId()
  const places = useMemo(
    () => listStorageLocationSuggestions(allItems, excludeItemId),
    [allItems, excludeItemId],
  )

  function settle() {
    const place = matchStorageLocation(value, places) ?? ''
    if (place !== value) onChange(place)
  }

  return (
    <>
      <Input
        {...input}
        value={value}
        onChange={({ target }) => onChange(target.value)}
        onBlur={settle}
        list={places.length ? listId : undefined}
      />
      {places.length > 0 && (
        <datalist id={listId}>
          {places.map((place) => (
            <option key={place} value={place} />
          ))}
        </datalist>
      )}
    </>
  )
}
