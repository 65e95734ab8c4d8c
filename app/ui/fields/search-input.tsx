import { Search, X } from 'lucide-react'
import { type ComponentProps, useRef } from 'react'
import { Button } from '../button'
import { Input } from './input'

interface SearchInputProps extends ComponentProps<'input'> {
  /** With it, a button in the field empties it. Without, browsers show a small one of their own. */
  onClear?: () => void
  clearLabel?: string
}

export function SearchInput({ onClear, clearLabel = 'Clear search text', ...props }: SearchInputProps) {
  const field = useRef<HTMLInputElement>(null)
  function clear() {
    onClear?.()
    field.current?.focus()
  }
  return (
    <span className="search-input" data-clears={onClear && ''}>
      <Search />
      <Input ref={field} type="search" enterKeyHint="search" autoComplete="off" {...props} />
      {onClear && props.value && (
        <Button type="button" variant="ghost" size="icon" aria-label={clearLabel} onClick={clear}>
          <X />
        </Button>
      )}
    </span>
  )
}
