// Written by `npm run contract`, also after a merge.
export const SORTING_RULES = '674fb5e5562a685c3251adc0607667d0055c5672'
