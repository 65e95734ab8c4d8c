// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = 'cbde8ce8675bf857085b3da32b844c789ee4b019'
