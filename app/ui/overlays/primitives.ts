/** What overlays are built on. Large, and no page needs it before something opens. */
export * as AlertDialog from 'radix-ui/alert-dialog'
export * as Dialog from 'radix-ui/dialog'
export * as DropdownMenu from 'radix-ui/dropdown-menu'
