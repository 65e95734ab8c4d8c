// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '48667dfee8003a2391703512524239968b314f8d'
