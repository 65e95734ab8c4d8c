import { getRouteApi } from '@tanstack/react-router'
import { Tag } from 'lucide-react'
import { useState } from 'react'
import type { BrowseLocation } from '~/app/discovery/browsing/browse-location'
import { GiftFeed } from '~/app/discovery/browsing/gift-feed'
import { hasSubcategories } from '~/app/discovery/categories/subcategories'
import type { QuickAddRecord } from '~/app/discovery/quick-add/quick-add-record'
import { PageTitle } from '~/app/ui/page/page-title'
import { QuickAddSheet } from '../quick-add/quick-add-sheet'

const route = getRouteApi('/_authenticated/offers')

/** Gifts from partnered shops. */
export function DealsAndOffersPage() {
  const { retailer, audience, category, browse, subcategory } = route.useSearch()
  const navigate = route.useNavigate()
  const [record, quickAdd] = useState<QuickAddRecord | null>(null)

  const keepInAddress = ({ stage, category, subcategory }: BrowseLocation) =>
    navigate({
      search: {
        view: 'gifts',
        browse: stage,
        category: hasSubcategories(category) ? category : undefined,
        audience: category === 'him' || category === 'her' ? category : undefined,
        subcategory: stage === 'results' && subcategory !== 'all' ? subcategory : undefined,
      },
    })

  return (
    <div className="page">
      <div>
        <PageTitle
          eyebrow="✧ Your gifting space ✧"
          title={
            <span className="flex items-center gap-2">
              <Tag aria-hidden className="text-primary-deep" />
              Christmas Gift Ideas
            </span>
          }
        >
          Browse Christmas gift ideas from partnered UK shops.
        </PageTitle>
        <p className="mt-1.5 text-support text-muted-foreground">
          Affiliate links: Tovera may earn a commission if you buy, at no extra cost to you. Discounts and
          terms are set by the retailer, not guaranteed by us.
        </p>
      </div>
      <GiftFeed
        showIdeasBrowse
        onQuickAdd={quickAdd}
        initialShop={retailer}
        initialCategory={audience ?? category}
        initialBrowseStage={browse}
        initialSubcategory={subcategory}
        onBrowseNavigate={keepInAddress}
      />
      <QuickAddSheet item={record} onClose={() => quickAdd(null)} />
    </div>
  )
}
