import { Component, type ReactNode } from 'react'

interface Place {
  part: Element
  top: number
}

/**
 * While the plan is read again, what somebody looks at stays where it is, whatever changes above it. Most browsers see
 * to that themselves, Safari doesn't.
 */
export class KeptPlace extends Component<{ children: ReactNode }> {
  override getSnapshotBeforeUpdate(): Place | null {
    if (CSS.supports('overflow-anchor', 'auto')) return null
    const middle = document.elementFromPoint(innerWidth / 2, innerHeight / 2)
    const part = middle?.closest('article, section, header')
    return part ? { part, top: part.getBoundingClientRect().top } : null
  }

  override componentDidUpdate(_props: unknown, _state: unknown, place: Place | null) {
    if (!place?.part.isConnected) return
    const moved = place.part.getBoundingClientRect().top - place.top
    if (moved) window.scrollBy({ top: moved, behavior: 'instant' })
  }

  override render() {
    return this.props.children
  }
}
