import { ExternalLink } from 'lucide-react'
import { Card, CardContent, CardDescription, CardFooter, CardHeader, CardTitle } from '~/app/ui/card'
import { FEATURED_NOVELTY_SHOP } from './featured-novelty-shop'

/** Shown only while the shop is featured. */
export const FeaturedNoveltyShopCard = () => (
  <section aria-label="Featured novelty Christmas gift shop">
    <Card>
      <CardHeader>
        <p className="text-small">Featured Christmas shop</p>
        <CardTitle>Mr Farts: funny gifts</CardTitle>
        <CardDescription>Novelty gifts, stocking fillers and Secret Santa ideas.</CardDescription>
      </CardHeader>
      <CardContent>
        <a
          href={FEATURED_NOVELTY_SHOP.trackingUrl ?? undefined}
          target="_blank"
          rel="sponsored noopener noreferrer"
          className="text-link inline-flex min-h-11 items-center gap-2"
        >
          Visit Mr Farts
          <ExternalLink aria-hidden size={16} />
        </a>
      </CardContent>
      <CardFooter>
        <p className="text-small">
          Affiliate link. We may earn commission. No customer discount is advertised.
        </p>
      </CardFooter>
    </Card>
  </section>
)
