/*
 * Shows a shelf of gift categories on the landing page, each a link into the offers page with its
 * category already chosen, and ends with a link to the gifts as a whole.
 */
import { Link } from '@tanstack/react-router'
import { SiteSection } from '../site-parts'
import './gift-category-showcase.css'

/**
 * The id is both the React key and the value sent in the address: the last tile opens /offers with
 * view "gifts" and category "games_tech". A changed id therefore changes the link, while a label
 * can be reworded freely. The const assertion keeps the ids as exact values and not just strings.
 */
const LANDING_CATEGORY_TILES = [
  { id: 'beauty', label: 'Beauty & Fragrance', detail: 'Little luxuries', icon: '🌸', colour: '#f9dfe9' },
  {
    id: 'jewellery',
    label: 'Jewellery & Watches',
    detail: 'Little treasures',
    icon: '💍',
    colour: '#e8eef9',
  },
  { id: 'toys', label: 'Toys', detail: 'Playful surprises', icon: '🧸', colour: '#fcece1' },
  { id: 'books', label: 'Books', detail: 'Lovely stories', icon: '📚', colour: '#e9f2ea' },
  { id: 'home', label: 'Home & Living', detail: 'Cosy comforts', icon: '🕯️', colour: '#fbe9c6' },
  { id: 'games_tech', label: 'Games & Tech', detail: 'Big smiles', icon: '🎮', colour: '#f0e8f8' },
] as const

/**
 * The emoji is hidden from screen readers, so a link is read out by its label and detail.
 */
export function GiftCategoryShowcase() {
  return (
    <SiteSection
      data-marketing-section="boutique-gifts"
      titleId="gift-categories"
      label="✧ The Tovera gift edit ✧"
      title="Find something wonderful ♡"
      lead="Lovely gift ideas for every person and occasion."
    >
      <ul className="gift-shelf">
        {LANDING_CATEGORY_TILES.map(({ id, label, detail, icon, colour }) => (
          <li key={id}>
            <Link to="/offers" search={{ view: 'gifts', category: id }}>
              <span aria-hidden style={{ background: colour }}>
                {icon}
              </span>
              <b>{label}</b>
              <small>{detail} ♡</small>
            </Link>
          </li>
        ))}
      </ul>
      <Link to="/offers" search={{ view: 'gifts' }} className="text-link">
        Explore all gift categories ↗
      </Link>
    </SiteSection>
  )
}
