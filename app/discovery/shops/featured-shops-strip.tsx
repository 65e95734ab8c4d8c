/*
 * Shows shops as chips in two rows: the popular ones, and the hidden gems behind a button that
 * opens and closes them. The caller hands over its shops in any order, since splitFeaturedShops
 * picks and sorts both rows. A press on a chip passes that shop's id to onSelect, and the strip
 * itself keeps only whether the gems are open.
 */
import { ChevronDown, Gem, Store } from 'lucide-react'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { type Shop, splitFeaturedShops } from './shop-popularity'
import './featured-shops-strip.css'

interface FeaturedShopsStripProps {
  shops: Shop[]
  onSelect: (shopId: string) => void
}

/** The shops that most people know, and a few that they may not. */
export function FeaturedShopsStrip({ shops, onSelect }: FeaturedShopsStripProps) {
  const [showsGems, showGems] = useState(false)
  const { popular, hiddenGems } = splitFeaturedShops(shops)
  // With gems but no popular shops the strip still appears, with a sentence in place of the first
  // row. This return has to stay below useState, as hooks must run on each render.
  if (popular.length + hiddenGems.length === 0) return null
  return (
    <section aria-label="Discover shops" className="shops-strip">
      <header>
        <h3>
          <Store aria-hidden />
          Featured shops
        </h3>
        {hiddenGems.length > 0 && (
          <Button
            variant="link"
            className="px-0"
            aria-expanded={showsGems}
            aria-controls="shopping-hidden-gems"
            onClick={() => showGems(!showsGems)}
          >
            <Gem aria-hidden />
            Hidden gems
            <ChevronDown aria-hidden data-turned={showsGems} />
          </Button>
        )}
      </header>
      {popular.length > 0 ? (
        <ShopChips label="Featured shops" shops={popular} onSelect={onSelect} />
      ) : (
        <p className="text-small text-muted-foreground">Browse our specialist shops below.</p>
      )}
      <div id="shopping-hidden-gems" hidden={!showsGems}>
        <ShopChips label="Hidden gems" shops={hiddenGems} onSelect={onSelect} />
      </div>
    </section>
  )
}

/**
 * The id serves as React's key, so a shop may appear only once in a row.
 */
const ShopChips = ({ label, shops, onSelect }: FeaturedShopsStripProps & { label: string }) => (
  <fieldset aria-label={label} className="chip-line">
    {shops.map(({ id, name }) => (
      <button key={id} type="button" className="chip" onClick={() => onSelect(id)}>
        {name}
      </button>
    ))}
  </fieldset>
)
