// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = 'ea945b8c86f92e91cd1665982da973e71899b4c3'
