// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '8b55fd3f46b1992e33c2687627e733ca230c6944'
