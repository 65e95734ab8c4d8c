import type { ComponentProps } from 'react'
import { Select } from '~/app/ui/fields/select'
import { type Choosable, tellApart } from './person'

type People = readonly Choosable[]

interface PersonSelectProps extends Omit<ComponentProps<typeof Select>, 'value' | 'onChange' | 'children'> {
  people: People
  /** Undefined while nobody is chosen. */
  value: string | undefined
  onChoose: (id: string) => void
  /** What stands there until somebody is chosen. */
  placeholder?: string
}

/** Chooses one person by name. */
export function PersonSelect({ people, value = '', onChoose, placeholder, ...props }: PersonSelectProps) {
  return (
    <Select value={value} onChange={({ target }) => onChoose(target.value)} {...props}>
      <option value="" disabled>
        {placeholder ?? 'Choose a person'}
      </option>
      <PersonOptions people={people} />
    </Select>
  )
}

/** The people in a select that offers something else, too. */
export const PersonOptions = ({ people }: { people: People }) =>
  people.map((person) => (
    <option key={person.id} value={person.id}>
      {tellApart(person)}
    </option>
  ))
