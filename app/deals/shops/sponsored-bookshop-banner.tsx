/*
 * Draws one shop's advertisement from the public settings, or nothing where they name none, so it
 * can be placed without a check of its own.
 */
import { publicConfig } from '~/app/core/configuration/public-config'

export const SPONSORED_SHOP_ID = '3787'

/** A shop's own advertisement, where the settings have one. */
export function SponsoredBookshopBanner() {
  const { sponsoredShop } = publicConfig()
  // Past this point the fields can be read safely.
  if (!sponsoredShop) return null
  const { name, banner, link } = sponsoredShop
  return (
    <section aria-label={`${name} sponsored banner`} className="sponsored-banner">
      <h3>Sponsored retailer</h3>
      <a
        href={link}
        target="_blank"
        rel="sponsored noopener noreferrer"
        aria-label={`Visit ${name} through Awin in a new tab`}
      >
        <img src={banner} alt={`${name} books and gifts`} loading="lazy" />
      </a>
    </section>
  )
}
