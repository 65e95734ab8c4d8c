/*
 * Turns the tags of a page into nested items while a parser walks through it. The caller reports
 * tags and text in page order, with one close for each open, since stacks follow the nesting of
 * elements, items and unfinished texts. An item that is a property of another goes into that one's
 * list, the rest into found.
 */
import { cutText } from '~/app/core/text/cut-text'

type Item = Record<string, unknown[]>

interface Element {
  item?: Item
  /** Names of the property whose value is this element's text. */
  names?: string[]
  text: string
}

const longestText = 5_000

/** Collects what the elements of a page mark as data, in the same form as scripts have it. */
export function microdata() {
  const found: Item[] = []
  const open: Element[] = []
  const items: Item[] = []
  const texts: Element[] = []

  const keep = (names: string[], value: unknown) => {
    const item = items.at(-1)
    if (!item) return
    for (const name of names) {
      item[name] ??= []
      item[name].push(value)
    }
  }

  return {
    found,
    open(tag: string, attributes: Record<string, string>) {
      const element: Element = { text: '' }
      open.push(element)
      const names = attributes.itemprop?.split(/\s+/).filter(Boolean) ?? []
      if (attributes.itemscope !== undefined) {
        // Without a prototype, a property named “constructor” starts out undefined, so that keep
        // can make its list.
        const item: Item = Object.create(null)
        item['@type'] = (attributes.itemtype ?? '').split(/\s+/)
        if (names.length > 0 && items.length > 0) keep(names, item)
        else found.push(item)
        element.item = item
        items.push(item)
      } else if (names.length > 0 && items.length > 0) {
        const value = valueIn(tag, attributes)
        if (value !== undefined) keep(names, value)
        else {
          element.names = names
          texts.push(element)
        }
      }
    },
    text(piece: string) {
      // Only the ten innermost get the text, which bounds the work for each piece in deep nesting.
      for (const element of texts.slice(-10)) element.text = cutText(element.text + piece, longestText)
    },
    close() {
      const element = open.pop()
      if (element?.item) items.pop()
      if (element?.names) {
        texts.pop()
        keep(element.names, element.text.replace(/\s+/g, ' ').trim())
      }
    },
  }
}

/**
 * Undefined means that the text within counts, as for a data tag without value; an image without
 * src gives an empty value instead.
 */
function valueIn(tag: string, { content, src, href, value }: Record<string, string>) {
  if (content !== undefined) return content
  if (/^(img|source|video|audio|embed|iframe)$/.test(tag)) return src ?? ''
  if (/^(a|area|link)$/.test(tag)) return href ?? ''
  if (/^(data|meter)$/.test(tag)) return value
}
