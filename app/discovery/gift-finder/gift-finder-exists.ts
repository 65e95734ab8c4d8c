/** Whether the Gift Finder has its page. Until it does, nothing leads to it. */
export const giftFinderExists: boolean = false
