/*
 * Renders a row of overlay controls with sample content: sheets, a dialog, a menu, a popover,
 * toasts and a disclosure. `Overlays` holds no state itself; the gift sheet and the person dialog,
 * whose open state is also set from code, keep it in components of their own, so opening one
 * doesn't render the whole row again. What is typed into the fields is neither read nor stored.
 * The link and the navigation lead to `/login`, so the row has to be rendered inside a router that
 * knows this route.
 */
import { Link, useNavigate } from '@tanstack/react-router'
import { Archive, Pencil, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { toast } from '~/app/ui/notices/toast'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { Dialog, DialogContent, DialogDescription, DialogHeader, DialogTitle } from '~/app/ui/overlays/dialog'
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '~/app/ui/overlays/dropdown-menu'
import { Popover, PopoverContent, PopoverTrigger } from '~/app/ui/overlays/popover'
import {
  Sheet,
  SheetContent,
  SheetDescription,
  SheetFooter,
  SheetHeader,
  SheetTitle,
  SheetTrigger,
} from '~/app/ui/overlays/sheet'
import { Disclosure } from '~/app/ui/page/disclosure'

/**
 * The sheet of events, the menu and the popover get no `open` prop, so their state is left to the
 * controls themselves. Of the menu items only Delete has a handler, and all it does is raise a
 * toast.
 */
export function Overlays() {
  return (
    <div className="line">
      <GiftSheet />
      <PersonDialog />
      <Sheet>
        <SheetTrigger asChild>
          <Button variant="outline">Events</Button>
        </SheetTrigger>
        <SheetContent side="left">
          <SheetHeader>
            <SheetTitle>Events</SheetTitle>
            <SheetDescription>Select a saved event.</SheetDescription>
          </SheetHeader>
          <Link to="/login" className="text-link">
            Another page
          </Link>
        </SheetContent>
      </Sheet>
      <DropdownMenu>
        <DropdownMenuTrigger>
          <Button variant="outline">Person options</Button>
        </DropdownMenuTrigger>
        <DropdownMenuContent>
          <DropdownMenuItem>
            <Pencil />
            Edit person
          </DropdownMenuItem>
          <DropdownMenuItem disabled>
            <Archive />
            Archive
          </DropdownMenuItem>
          <DropdownMenuItem destructive onSelect={() => toast.success('Person deleted')}>
            <Trash2 />
            Delete
          </DropdownMenuItem>
        </DropdownMenuContent>
      </DropdownMenu>
      <Popover>
        <PopoverTrigger asChild>
          <Button variant="outline">Privacy</Button>
        </PopoverTrigger>
        <PopoverContent aria-label="Privacy">Nothing leaves this device.</PopoverContent>
      </Popover>
      <Button variant="outline" onClick={showToasts}>
        Show toasts
      </Button>
      <Disclosure summary="More details">Kept out of sight until you ask.</Disclosure>
    </div>
  )
}

/**
 * `open` is controlled so that the confirmation can close the sheet from code, while
 * `onOpenChange` takes the sheet's own requests to open or close.
 */
function GiftSheet() {
  const [open, setOpen] = useState(false)
  // One flag drives the button's busy label and the two props that block closing, so they can't
  // disagree. Nothing sets it back: after Add, the sheet stays busy until the component is mounted
  // anew.
  const [saving, setSaving] = useState(false)
  const navigate = useNavigate()
  return (
    <Sheet open={open} onOpenChange={setOpen} backDismissDisabled={saving}>
      <SheetTrigger asChild>
        <Button>Add gift</Button>
      </SheetTrigger>
      <SheetContent side="bottom" closeDisabled={saving}>
        <SheetHeader>
          <SheetTitle>Add a gift</SheetTitle>
          <SheetDescription>Add what you're planning to buy and who it's for.</SheetDescription>
        </SheetHeader>
        {['Name', 'Price (£)', 'Quantity', 'Retailer', 'Product link', 'Tags', 'Brand'].map((label) => (
          <FormField key={label} label={label}>
            <Input />
          </FormField>
        ))}
        <SheetFooter>
          <Button size="lg" busy={saving && 'Syncing…'} onClick={() => setSaving(true)}>
            Add
          </Button>
          <ConfirmDestructiveAction
            trigger={<Button variant="outline">Delete gift</Button>}
            title="Delete this gift?"
            description="“Stoneware teapot” will be permanently removed from your planning. This cannot be undone."
            confirmLabel="Delete gift"
            onConfirm={async () => {
              // Closing comes before navigating, so that the sheet isn't still open when the route
              // changes.
              setOpen(false)
              // A state change is not rendered on the spot. The short wait gives React a turn to
              // render the closed sheet first.
              await new Promise((resolve) => setTimeout(resolve, 2))
              // The navigation is started but not awaited, so `onConfirm` can settle before the
              // new page is there.
              navigate({ to: '/login' })
            }}
          />
        </SheetFooter>
      </SheetContent>
    </Sheet>
  )
}

/**
 * The button stands outside `Dialog` and there is no trigger component, so the state must be held
 * here. Add person closes the dialog whatever the name field holds.
 */
function PersonDialog() {
  const [open, setOpen] = useState(false)
  return (
    <>
      <Button variant="outline" onClick={() => setOpen(true)}>
        First person
      </Button>
      <Dialog open={open} onOpenChange={setOpen}>
        <DialogContent>
          <DialogHeader>
            <DialogTitle>Start with one person</DialogTitle>
            <DialogDescription>Add someone you buy for. That's all you need to begin.</DialogDescription>
          </DialogHeader>
          <FormField label="Name">
            <Input />
          </FormField>
          <Button size="lg" className="w-full" onClick={() => setOpen(false)}>
            Add person
          </Button>
        </DialogContent>
      </Dialog>
    </>
  )
}

/**
 * Raises both toasts with one click, so they can be seen together. Undo raises another one from
 * inside a toast.
 */
function showToasts() {
  toast.success('Marked as bought', {
    action: { label: 'Undo', onClick: () => toast.success('Back to buy') },
  })
  toast.error("That didn't work", {
    description: 'Check your connection and try again. Your saved information is unchanged.',
  })
}
