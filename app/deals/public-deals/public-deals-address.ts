export const DEALS_PAGE_URL = '/deals/gifts'
export const DEALS_PAGE_TITLE = 'UK Gift Deals & Discounts'
export const DEALS_PAGE_DESCRIPTION =
  'Browse selected gift-relevant offers from joined UK retailers, compare advertised savings and keep Christmas and birthday present ideas together.'
