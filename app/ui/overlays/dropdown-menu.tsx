/*
 * A menu that opens at its button, and whose primitives are fetched when it is first wanted.
 * DropdownMenu holds the state and shares it through context: the trigger records its element and
 * how it was pressed, and the content uses both to place itself and to choose where the focus
 * starts. The trigger works before the primitives are there, while groups and items need them and
 * belong inside the content.
 */
import type { DropdownMenu as Primitive } from 'radix-ui'
import { Root as Slot } from 'radix-ui/slot'
import {
  type ComponentProps,
  createContext,
  type ReactNode,
  type Ref,
  use,
  useId,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { withClass } from '../with-class'
import { openPrimitives, usePrimitives } from './overlay-code'
import { useOverlayBackDismiss } from './use-overlay-back-dismiss'

const Menu = createContext<ReturnType<typeof useMenu> | null>(null)

function useMenu() {
  const [isWanted, setWanted] = useState(false)
  // State rather than a ref, so that the content is drawn again once the button is mounted.
  const [button, setButton] = useState<HTMLElement | null>(null)
  const primitives = usePrimitives(isWanted, () => setWanted(false))
  // Pressed before the code is there, the menu is wanted but not open; it opens without a second
  // press when the code arrives.
  const open = isWanted && !!primitives
  useOverlayBackDismiss(open, () => setWanted(false))
  return {
    primitives,
    open,
    change: setWanted,
    id: useId(),
    button,
    setButton,
    /** Opened from the keyboard, it leads to its first entry. */
    startsInList: useRef(false),
  }
}

function useMenuAround() {
  const menu = use(Menu)
  if (!menu) throw new Error('This belongs in a DropdownMenu.')
  return menu
}

export function DropdownMenu({ children }: { children: ReactNode }) {
  return <Menu value={useMenu()}>{children}</Menu>
}

/** Gives its button what opens the menu. */
export function DropdownMenuTrigger({ children }: { children: ReactNode }) {
  const { open, change, id, setButton, startsInList } = useMenuAround()
  return (
    <Slot
      ref={setButton}
      id={id}
      aria-haspopup="menu"
      aria-expanded={open}
      onClick={(press) => {
        // A click made with Enter or Space has a detail of 0, one made with a pointer counts from
        // 1.
        startsInList.current = press.detail === 0
        change(!open)
      }}
      onKeyDown={(event) => {
        if (event.key !== 'ArrowDown') return
        // Otherwise the arrow key would scroll the page as well.
        event.preventDefault()
        startsInList.current = true
        change(true)
      }}
    >
      {children}
    </Slot>
  )
}

/** Stays where it is written: so it works in a sheet too, and is read after its button. */
export function DropdownMenuContent(props: ComponentProps<typeof Primitive.Content>) {
  const { primitives, open, change, id, button, startsInList } = useMenuAround()
  if (!primitives || !button) return null
  const { Root, Trigger, Content } = primitives.DropdownMenu
  return (
    <Root modal={false} open={open} onOpenChange={change}>
      <Trigger asChild>
        <Placed at={button} />
      </Trigger>
      <Content
        aria-labelledby={id}
        align="end"
        sideOffset={4}
        collisionPadding={16}
        onFocus={({ target, currentTarget }) => {
          // React's focus events bubble, so entries that get the focus arrive here too; only the
          // list itself counts.
          if (target !== currentTarget || !startsInList.current) return
          // Used up at once, so that the list doesn't jump to its first entry when it gets the
          // focus again.
          startsInList.current = false
          currentTarget.querySelector<HTMLElement>('[role=menuitem]:not([data-disabled])')?.focus()
        }}
        // Pressing the button closes it: closed before that, it would open anew.
        onInteractOutside={(event) => {
          if (button.contains(event.target as Node)) event.preventDefault()
        }}
        {...withClass('menu', props)}
      />
    </Root>
  )
}

/** Has the menu appear at its button, which was there before. */
function Placed({ at, ref }: { at: HTMLElement; ref?: Ref<HTMLElement> }) {
  // Hands the existing button to the primitive's Trigger as if it had been drawn here. Other props
  // from Trigger are dropped, which is why DropdownMenuTrigger sets its own handlers and aria
  // attributes.
  useImperativeHandle(ref, () => at, [at])
  return null
}

export function DropdownMenuGroup(props: ComponentProps<typeof Primitive.Group>) {
  const { Group } = openPrimitives().DropdownMenu
  return <Group {...props} />
}

interface DropdownMenuItemProps extends ComponentProps<typeof Primitive.Item> {
  destructive?: boolean
}

export function DropdownMenuItem({ destructive, ...props }: DropdownMenuItemProps) {
  const { Item } = openPrimitives().DropdownMenu
  // React would write false out as the text "false"; undefined leaves the attribute off.
  return <Item data-destructive={destructive || undefined} {...withClass('menu-item', props)} />
}
