/** "Gaming, Music and Baking". */
export const joinWithAnd = (texts: string[]) =>
  [texts.slice(0, -1).join(', '), ...texts.slice(-1)].filter(Boolean).join(' and ')
