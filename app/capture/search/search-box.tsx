import { Search, X } from 'lucide-react'
import { type ComponentProps, useRef } from 'react'
import { Button } from '~/app/ui/button'
import { Input } from '~/app/ui/fields/input'
import './search-box.css'

interface SearchBoxProps extends Omit<ComponentProps<'input'>, 'value' | 'onChange'> {
  query: string
  onQueryChange: (query: string) => void
}

/** Where the search is typed, with a button that empties it. */
export function SearchBox({ query, onQueryChange, ...props }: SearchBoxProps) {
  const field = useRef<HTMLInputElement>(null)
  const clear = () => {
    onQueryChange('')
    field.current?.focus()
  }
  return (
    <search className="search-input search-box">
      <Search />
      <Input
        ref={field}
        type="search"
        enterKeyHint="search"
        autoComplete="off"
        value={query}
        onChange={({ target }) => onQueryChange(target.value)}
        {...props}
      />
      {query && (
        <Button variant="ghost" size="icon" aria-label="Clear search text" onClick={clear}>
          <X />
        </Button>
      )}
    </search>
  )
}
