import { Search } from 'lucide-react'
import type { ComponentProps } from 'react'
import { Input } from './input'

export function SearchInput(props: ComponentProps<'input'>) {
  return (
    <span className="search-input">
      <Search />
      <Input type="search" {...props} />
    </span>
  )
}
