/*
 * Picks out a fixed set of advertised offers by number, remembers on the device whether their
 * block is minimised, and draws that block. The caller filters the offers, holds the state from
 * the hook and passes the finished cards in as children, so the block itself knows nothing about
 * offers. A dated sale notice follows the cards, and is left out when its time or its link doesn't
 * fit.
 */
import { ExternalLink } from 'lucide-react'
import { type ReactNode, useId, useState } from 'react'
import { publicConfig } from '~/app/core/configuration/public-config'
import { deviceStorage } from '~/app/core/device-storage/device-storage'
import { affiliateLink, isValidAffiliateLink } from '~/app/discovery/shops/affiliate-link'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'

const ADVERTISER = '46005'
const FEATURED_AD_OFFER_IDS = ['4150641', '4150642', '4150643']

/**
 * Both numbers must match, so an offer of another advertiser that happens to have the same id
 * isn't taken for an advertisement.
 */
export const isFeaturedAd = ({ advertiserId, id }: AffiliateOffer) =>
  advertiserId === ADVERTISER && FEATURED_AD_OFFER_IDS.includes(id)

const FEATURED_ADS_MINIMISED_KEY = 'tov-featured-ads-minimised'

/** Whether somebody had enough of the advertisements on this device. */
export function useMinimisedAds() {
  // Passing a function makes React read the storage for the first render only. Anything but "1", a
  // missing value included, leaves the advertisements open.
  const [isMinimised, set] = useState(() => deviceStorage.read(FEATURED_ADS_MINIMISED_KEY) === '1')
  // The state is set as well as the storage because nothing here listens to the storage: another
  // component using this hook sees the change only when it mounts anew.
  const minimise = (next: boolean) => {
    deviceStorage.write(FEATURED_ADS_MINIMISED_KEY, next ? '1' : '0')
    set(next)
  }
  return [isMinimised, minimise] as const
}

interface FeaturedAdsProps {
  isMinimised: boolean
  onMinimise: (minimised: boolean) => void
  now: number
  children: ReactNode
}

/** Offers of a shop that pays for its place among the others. */
export function FeaturedAds({ isMinimised, onMinimise, now, children }: FeaturedAdsProps) {
  // Ties the button to the panel it controls. The panel is hidden, not removed, so the id has a
  // target even when minimised.
  const id = useId()
  return (
    <section aria-label="Featured ads" className="featured-ads">
      <header>
        <p className="text-support text-muted-foreground">Featured ads</p>
        <Button
          variant="link"
          className="px-0"
          aria-expanded={!isMinimised}
          aria-controls={id}
          onClick={() => onMinimise(!isMinimised)}
        >
          {isMinimised ? 'Show ads' : 'Minimise'}
        </Button>
        {!isMinimised && <h2 className="font-display text-section">Cold Case Inc: murder mystery gifts</h2>}
      </header>
      <div id={id} hidden={isMinimised}>
        <div className="featured-ads-line">{children}</div>
        <BlackFridayNotice now={now} />
      </div>
    </section>
  )
}

function BlackFridayNotice({ now }: { now: number }) {
  const { blackFridayUrl, affiliatePublisherId } = publicConfig()
  const link = blackFridayUrl && affiliateLink(ADVERTISER, blackFridayUrl, 'black friday')
  // The start counts and the end doesn't: the notice appears at midnight UTC on 26 October and is
  // gone at midnight UTC on 27 November, when its "not live yet" would stop being true.
  const isTime = now >= Date.parse('2026-10-26T00:00:00Z') && now < Date.parse('2026-11-27T00:00:00Z')
  // An unset address makes `link` falsy, and that is tested first, so the validity check only gets
  // a link that exists.
  if (!isTime || !link || !isValidAffiliateLink(link, affiliatePublisherId)) return null
  return (
    <div className="black-friday">
      <Badge variant="outline">Coming 27–30 November</Badge>
      <h3>Black Friday: murder mystery games £4.99</h3>
      <p>
        Cold Case Inc has announced £4.99 per released case for 27–30 November 2026. This sale is not live
        yet. No code will be needed once it starts.
      </p>
      <small>
        Advertiser-announced price, not independently verified. The 3-for-2 code will be paused during the
        Black Friday sale.
      </small>
      <a href={link} target="_blank" rel="sponsored noopener noreferrer">
        Visit Black Friday page
        <ExternalLink aria-hidden />
      </a>
    </div>
  )
}
