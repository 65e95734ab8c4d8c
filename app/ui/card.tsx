/*
 * Builds a card from parts that keep no state: each passes its props through withClass together
 * with its own class, and the caller nests those it needs.
 */
import type { ComponentProps } from 'react'
import { withClass } from './with-class'

export function Card(props: ComponentProps<'div'>) {
  return <div {...withClass('card', props)} />
}

export function CardHeader(props: ComponentProps<'div'>) {
  return <div {...withClass('card-header', props)} />
}

/**
 * An h2 wherever it stands, so the headings around a card have to fit that level.
 */
export function CardTitle(props: ComponentProps<'h2'>) {
  return <h2 {...withClass('card-title', props)} />
}

export function CardDescription(props: ComponentProps<'p'>) {
  return <p {...withClass('card-description', props)} />
}

export function CardContent(props: ComponentProps<'div'>) {
  return <div {...withClass('card-content', props)} />
}

export function CardFooter(props: ComponentProps<'div'>) {
  return <div {...withClass('card-footer', props)} />
}
