/*
 * Lists the planning tools inside a disclosure, so the landing page stays short until somebody
 * opens it. The rows come from `LANDING_FEATURES`, which is read while rendering and can therefore
 * stand below the component.
 */
import { Lightbulb, ListChecks, PackageCheck, Plus, Search, Users, WalletCards } from 'lucide-react'
import { Disclosure } from '~/app/ui/page/disclosure'
import { SiteSection } from '../site-parts'
import './planning-features.css'

export function PlanningFeatures() {
  return (
    <SiteSection
      split
      data-marketing-section="tools"
      titleId="what-you-can-do"
      title="What you can do"
      lead="All the lovely little planning tools, neatly tucked away until you need them."
    >
      <Disclosure summary="Explore the six planning features" icon={<Plus />}>
        <ul className="guide-highlights">
          {LANDING_FEATURES.map(({ icon, title, body }) => (
            <li key={title}>
              {icon}
              <div>
                <h3>{title}</h3>
                <p>{body}</p>
              </div>
            </li>
          ))}
        </ul>
      </Disclosure>
    </SiteSection>
  )
}

/**
 * The summary says "six" in plain words, and nothing counts the entries. Whoever adds or removes
 * one has to change that word too. Titles serve as React keys, so no two may be the same.
 */
const LANDING_FEATURES = [
  { icon: <Users />, title: 'People & preferences', body: 'Keep everything in one place' },
  { icon: <Lightbulb />, title: 'Gift ideas', body: 'Save ideas as you find them' },
  { icon: <Search />, title: 'Gift Finder', body: 'Find the right gift faster' },
  { icon: <WalletCards />, title: 'Budgets', body: 'Stay on track' },
  { icon: <PackageCheck />, title: 'Wrapping', body: 'See what is ready to wrap' },
  { icon: <ListChecks />, title: 'Next steps', body: 'See what matters now' },
]
