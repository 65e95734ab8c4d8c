// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = 'b288db8a85bac38d3103243c9a42efe0d25999d2'
