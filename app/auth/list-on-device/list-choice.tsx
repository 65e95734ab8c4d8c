import { useEffect, useState } from 'react'
import { getNativePlatform } from '~/app/core/native/app-shell'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { contentsOf, type ListInShort, leavesList } from './list-on-device'

interface ListChoiceProps {
  list: ListInShort
  onChange?: (comes: boolean) => void
}

/** Says what becomes of a guest's list when somebody signs in on their device, and lets it stay. */
export function ListChoice({ list, onChange }: ListChoiceProps) {
  const [comes, setComes] = useState(true)
  useEffect(() => leavesList.choose(!comes), [comes])
  const choose = (comes: boolean) => {
    setComes(comes)
    onChange?.(comes)
  }
  const what = 'The list on this device comes along'
  // Phones are hardly shared, and their apps can't put a list aside.
  if (getNativePlatform()) return <p className="text-small">{`${what}: ${contentsOf(list)}.`}</p>
  return (
    <div>
      <Checkbox checked={comes} onChange={(event) => choose(event.target.checked)}>
        {what}
      </Checkbox>
      <p className="text-support text-muted-foreground">
        {contentsOf(list)}.{' '}
        {comes
          ? "You'll find it in your account. If it's somebody else's, leave it here."
          : 'It stays here, and is back when you sign out.'}
      </p>
    </div>
  )
}
