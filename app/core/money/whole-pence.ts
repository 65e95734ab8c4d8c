/** Sums of pounds without the fractions of a penny that computers add. */
export const wholePence = (pounds: number) => Math.round(pounds * 100) / 100 || 0
