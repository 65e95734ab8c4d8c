/** What each guide says about itself: to search engines, and in its own structured data. */
export const BIRTHDAY_GUIDE_URL = '/guides/birthday-gift-planner'
/**
 * Goes into the structured data word for word, without being shortened or escaped by
 * buildGuideStructuredData.
 */
export const BIRTHDAY_GUIDE_DESCRIPTION =
  'Plan birthday gifts by person, save ideas and useful preferences, track budgets and buying progress in one calm birthday gift planner.'

/**
 * A path without a host, starting with a slash. The link lists of the home page and the guide page
 * repeat these paths as plain strings, so changing one here does not move those links.
 */
export const CHRISTMAS_BUDGET_GUIDE_URL = '/guides/christmas-budget-planner'
export const CHRISTMAS_BUDGET_GUIDE_DESCRIPTION =
  'How to plan a UK Christmas gift budget: split spending by person, account for wrapping and postage, and track presents bought or still to buy.'

/**
 * The guide page links here from both of its lists, the chips and the rows.
 */
export const CHRISTMAS_GIFT_GUIDE_URL = '/guides/christmas-gift-planner'
export const CHRISTMAS_GIFT_GUIDE_DESCRIPTION =
  'Plan Christmas gifts by person, keep ideas and budgets together, and track buying, wrapping, hiding places, receipts and returns in one calm gift planner.'

/**
 * Among the chips of the guide page, but not in the rows at its end.
 */
export const PRESENT_TRACKER_GUIDE_URL = '/guides/christmas-present-tracker'
export const PRESENT_TRACKER_GUIDE_DESCRIPTION =
  'Learn how to track Christmas presents from gift idea to order, delivery, wrapping and hiding place, with a practical checklist and Tovera.'

/**
 * The other way round: in the rows, but not among the chips.
 */
export const BUDGET_TRACKER_GUIDE_URL = '/guides/gift-budget-tracker'
export const BUDGET_TRACKER_GUIDE_DESCRIPTION =
  'Keep Christmas and birthday present budgets organised by person. Plan what to spend, record actual gift costs and see what is left in Tovera.'

export const IDEAS_ORGANISER_GUIDE_URL = '/guides/gift-ideas-organiser'
export const IDEAS_ORGANISER_GUIDE_DESCRIPTION =
  'Save Christmas and birthday gift ideas before you forget them. Organise present ideas by person, interests and occasion with the Tovera app.'

/**
 * Linked under two names on the guide page: "General gift planning" in the chips and "Gift
 * planning guide" in the rows.
 */
export const PLANNING_GUIDE_URL = '/guides/gift-planning-guide'
export const PLANNING_GUIDE_DESCRIPTION =
  'A practical gift planning guide for keeping people, ideas, budgets and next steps together without trying to remember the whole plan at once.'

/**
 * The guide page links here from its chips, which are left out when wishlistSignup is set.
 */
export const WISHLIST_MAKER_GUIDE_URL = '/guides/wishlist-maker'
export const WISHLIST_MAKER_GUIDE_DESCRIPTION =
  'Create a free online wishlist with Tovera. Save gift ideas, organise your favourite items and share wishes privately with friends and family.'
