import { Search, X } from 'lucide-react'
import { type ComponentProps, useRef } from 'react'
import { Button } from '../button'
import { Input } from './input'

interface SearchInputProps extends Omit<ComponentProps<'input'>, 'value' | 'onChange'> {
  value: string
  onSearch: (text: string) => void
  /** Names a button that empties the field. Without it, browsers show a small one of their own. */
  clearLabel?: string
}

export function SearchInput({ onSearch, clearLabel, ...props }: SearchInputProps) {
  const field = useRef<HTMLInputElement>(null)
  const clear = () => {
    onSearch('')
    field.current?.focus()
  }
  return (
    <span className="search-input" data-clears={clearLabel && ''}>
      <Search />
      <Input
        ref={field}
        type="search"
        enterKeyHint="search"
        autoComplete="off"
        {...props}
        onChange={({ target }) => onSearch(target.value)}
      />
      {clearLabel && props.value && (
        <Button type="button" variant="ghost" size="icon" aria-label={clearLabel} onClick={clear}>
          <X />
        </Button>
      )}
    </span>
  )
}
