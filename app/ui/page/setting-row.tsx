/*
 * Lays out rows of settings in one shape: a title with an optional detail, then a chevron for a
 * link or a switch for a choice. Both kinds of row pass their texts to the same component, so they
 * are marked up alike. Neither keeps state: a switch draws the value that it is given and calls
 * back when it is changed, so the caller has to pass the new value for the row to change.
 */
import { createLink } from '@tanstack/react-router'
import { ChevronRight } from 'lucide-react'
import type { ComponentProps, ReactNode } from 'react'
import { Switch } from '../choices/switch'
import { withClass } from '../with-class'
import './setting-row.css'

/** Rows that lead somewhere or switch something: all of a row is the target. */
export function SettingRows(props: ComponentProps<'div'>) {
  return <div {...withClass('setting-rows', props)} />
}

interface SettingTextProps {
  /** A word above the title, such as what the row belongs to. */
  eyebrow?: ReactNode
  title: ReactNode
  detail?: ReactNode
}

export function SettingText({ eyebrow, title, detail }: SettingTextProps) {
  return (
    <span className="setting-text">
      {eyebrow && <small>{eyebrow}</small>}
      <b>{title}</b>
      {detail && <span>{detail}</span>}
    </span>
  )
}

type SettingLinkProps = Omit<ComponentProps<'a'>, 'title'> & Omit<SettingTextProps, 'eyebrow'>

export const SettingLink = createLink(function SettingLink({ title, detail, ...props }: SettingLinkProps) {
  return (
    <a {...withClass('setting-row', props)}>
      <SettingText title={title} detail={detail} />
      <ChevronRight />
    </a>
  )
})

interface SettingSwitchProps extends Omit<SettingTextProps, 'eyebrow'> {
  /**
   * Narrowed from any node to a string, because it also names the switch in its `aria-label`.
   */
  title: string
  isOn: boolean
  /** The word for being off. */
  off?: string
  disabled?: boolean
  onToggle: () => void
}

/**
 * The word beside the switch is hidden from screen readers, since `checked` already tells them.
 * With `off="Paused"` it reads "Paused" or "On".
 */
export const SettingSwitch = ({ isOn, off = 'Off', disabled, onToggle, ...text }: SettingSwitchProps) => (
  <div className="setting-row relative">
    <SettingText {...text} />
    <span className="setting-switch">
      <Switch covers aria-label={text.title} checked={isOn} disabled={disabled} onChange={onToggle} />
      <span aria-hidden>{isOn ? 'On' : off}</span>
    </span>
  </div>
)
