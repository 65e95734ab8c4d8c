import * as Primitive from 'radix-ui/alert-dialog'
import type { ComponentProps, MouseEvent } from 'react'
import { Button, type ButtonProps } from '../button'
import { withClass } from '../with-class'
import { ReturnFocus } from './return-focus'
import { type OverlayProps, useOverlay } from './use-overlay'

export function AlertDialog(props: ComponentProps<typeof Primitive.Root> & OverlayProps) {
  return <Primitive.Root {...useOverlay(props)} />
}

export const AlertDialogTrigger = Primitive.Trigger

export function AlertDialogContent({ children, ...props }: ComponentProps<typeof Primitive.Content>) {
  return (
    <Primitive.Portal>
      <Primitive.Overlay className="backdrop" />
      <Primitive.Content onClickCapture={onlyWhileOpen} {...withClass('alert-dialog', props)}>
        <ReturnFocus />
        {children}
      </Primitive.Content>
    </Primitive.Portal>
  )
}

/** While it fades out, the second of two quick presses would confirm once more. */
function onlyWhileOpen(press: MouseEvent<HTMLDivElement>) {
  if (press.currentTarget.dataset.state === 'closed') press.stopPropagation()
}

export { DialogHeader as AlertDialogHeader } from './dialog'

export function AlertDialogTitle(props: ComponentProps<typeof Primitive.Title>) {
  return <Primitive.Title {...withClass('dialog-title', props)} />
}

export function AlertDialogDescription(props: ComponentProps<typeof Primitive.Description>) {
  return <Primitive.Description {...withClass('dialog-description', props)} />
}

export function AlertDialogFooter(props: ComponentProps<'div'>) {
  return <div {...withClass('alert-dialog-footer', props)} />
}

export function AlertDialogCancel(props: ButtonProps) {
  return (
    <Primitive.Cancel asChild>
      <Button variant="outline" {...props} />
    </Primitive.Cancel>
  )
}

export function AlertDialogAction(props: ButtonProps) {
  return (
    <Primitive.Action asChild>
      <Button {...props} />
    </Primitive.Action>
  )
}
