/*
 * Puts our look and behaviour around the alert dialog of Radix. `AlertDialogContent` takes the
 * open state and the primitives from `useOverlayState`, and renders the root together with its
 * content. The title, description and buttons fetch their primitives themselves and need that root
 * around them, so they belong inside the content.
 */
import type { AlertDialog as Primitive } from 'radix-ui'
import type { ComponentProps, MouseEvent } from 'react'
import { Button, type ButtonProps } from '../button'
import { withClass } from '../with-class'
import { openPrimitives } from './overlay-code'
import { ReturnFocus } from './return-focus'
import { letGoToToast } from './toast-above'
import { useOverlayState } from './use-overlay'

export { Dialog as AlertDialog, DialogHeader as AlertDialogHeader } from './dialog'
export { OverlayTrigger as AlertDialogTrigger } from './overlay-trigger'

export function AlertDialogContent({ children, ...props }: ComponentProps<typeof Primitive.Content>) {
  const { primitives, open, change } = useOverlayState()
  // Without the primitives there is nothing to build the dialog from, so its children aren't
  // rendered either.
  if (!primitives) return null
  const { Root, Portal, Overlay, Content } = primitives.AlertDialog
  return (
    <Root open={open} onOpenChange={change}>
      <Portal>
        <Overlay className="backdrop" />
        <Content onClickCapture={onlyWhileOpen} onBlur={letGoToToast} {...withClass('alert-dialog', props)}>
          <ReturnFocus />
          {children}
        </Content>
      </Portal>
    </Root>
  )
}

/** While it fades out, the second of two quick presses would confirm once more. */
function onlyWhileOpen(press: MouseEvent<HTMLDivElement>) {
  // Caught on the way down, the press reaches neither the button's own handler nor the one that
  // closes.
  if (press.currentTarget.dataset.state === 'closed') press.stopPropagation()
}

export function AlertDialogTitle(props: ComponentProps<typeof Primitive.Title>) {
  const { Title } = openPrimitives().AlertDialog
  return <Title {...withClass('dialog-title', props)} />
}

export function AlertDialogDescription(props: ComponentProps<typeof Primitive.Description>) {
  const { Description } = openPrimitives().AlertDialog
  return <Description {...withClass('dialog-description', props)} />
}

export function AlertDialogFooter(props: ComponentProps<'div'>) {
  return <div {...withClass('alert-dialog-footer', props)} />
}

export function AlertDialogCancel(props: ButtonProps) {
  const { Cancel } = openPrimitives().AlertDialog
  return (
    <Cancel asChild>
      <Button variant="outline" {...props} />
    </Cancel>
  )
}

/**
 * With `asChild`, Radix adds its closing to our button instead of rendering a second one around
 * it. The button's own `onClick` runs first.
 */
export function AlertDialogAction(props: ButtonProps) {
  const { Action } = openPrimitives().AlertDialog
  return (
    <Action asChild>
      <Button {...props} />
    </Action>
  )
}
