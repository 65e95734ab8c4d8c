import { wordList } from '../words/word-list'

const festiveWords = wordList('christmas, xmas, advent, santa, stocking, festive, yuletide')

/** What one could give at any time of the year. */
export const isNonFestiveGift = ({ title }: { title: string }) => !festiveWords.test(title)
