import type { ReactNode } from 'react'

interface FigureListProps {
  /** Each by the words that stand below it. */
  figures: Record<string, ReactNode>
  /** Of money, which takes more room than a count. */
  amounts?: boolean
}

/** Up to three figures side by side. */
export function Figures({ label, ...list }: FigureListProps & { label: string }) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for controls
    <div role="group" aria-label={label}>
      <FigureList {...list} />
    </div>
  )
}

/** The same for a part of the page that has its own name. */
export const FigureList = ({ figures, amounts }: FigureListProps) => (
  <dl className={Object.keys(figures).length === 2 ? 'figures [--figures:2]' : 'figures'}>
    {Object.entries(figures).map(([words, figure]) => (
      <div key={words}>
        {/* "Gifts left" is "Gift left" above a single one. */}
        <dt>{figure === 1 ? words.replace(/s\b/, '') : words}</dt>
        <dd className={amounts ? 'font-display text-section' : 'font-display text-count'}>{figure}</dd>
      </div>
    ))}
  </dl>
)
