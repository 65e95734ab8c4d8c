import type { ReactNode } from 'react'
import { TILE_COLOURS, type Tile } from './category-tiles'
import './tiles.css'

interface TileButtonProps {
  tile: Omit<Tile, 'id'>
  label: string
  /** Left out where nothing stays chosen. */
  chosen?: boolean
  /** A band across the whole grid. */
  wide?: boolean
  onClick: () => void
  children?: ReactNode
}

export const TileGrid = ({ children }: { children: ReactNode }) => <div className="tiles">{children}</div>

export function TileButton({ tile, label, chosen, wide, onClick, children }: TileButtonProps) {
  return (
    <button
      type="button"
      // All that can be read on it, so that it can also be called by voice.
      aria-label={`${label} ${tile.detail}`}
      aria-pressed={chosen}
      data-wide={wide}
      className="tov-boutique-category-tile"
      style={{ background: TILE_COLOURS[tile.colour] }}
      onClick={onClick}
    >
      <span aria-hidden="true" className="tov-boutique-tile-art">
        {tile.icon}
      </span>
      <span className="tov-boutique-tile-text">
        <strong>{tile.name}</strong> <span className="tov-boutique-tile-description">{tile.detail}</span>
      </span>
      {children}
    </button>
  )
}
