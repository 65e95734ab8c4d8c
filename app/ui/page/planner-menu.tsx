import { Menu } from 'lucide-react'
import { Children, type ReactNode } from 'react'
import { Button } from '../button'
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuGroup,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '../overlays/dropdown-menu'

interface PlannerMenuProps {
  name: string
  /** The side of the bar where its button is. */
  align: 'start' | 'end'
  children: ReactNode
}

/** Where the links in it lead, from the first page of a planner. */
export const PlannerMenu = ({ name, align, children }: PlannerMenuProps) => (
  <DropdownMenu>
    <DropdownMenuTrigger>
      <Button variant="ghost" size="icon" aria-label={`Open ${name}`}>
        <Menu />
      </Button>
    </DropdownMenuTrigger>
    <DropdownMenuContent align={align}>
      <DropdownMenuGroup aria-label={name}>
        {Children.map(children, (link) => link && <DropdownMenuItem asChild>{link}</DropdownMenuItem>)}
      </DropdownMenuGroup>
    </DropdownMenuContent>
  </DropdownMenu>
)
