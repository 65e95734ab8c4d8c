import { plainTag, type Tagged, unique } from '../gifts/tags'

export const WRAPPING_NOT_REQUIRED_TAG = 'wrapping:not_required'

export const needsWrapping = ({ tags }: Tagged) => !tags?.some(isNotRequiredTag)

export function setWrappingRequiredTag(tags: readonly string[] | null | undefined, required: boolean) {
  const others = (tags ?? []).filter((tag) => !isNotRequiredTag(tag))
  return unique(required ? others : [...others, WRAPPING_NOT_REQUIRED_TAG])
}

const isNotRequiredTag = (tag: string) => plainTag(tag) === WRAPPING_NOT_REQUIRED_TAG
