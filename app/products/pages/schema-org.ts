import { isRecord } from '~/app/planning/offline/shapes'

/** A thing as schema.org describes it. Every property may hold one value, several, or a reference to another thing. */
export type Thing = Record<string, unknown>

const most = 5_000

/** All things that a page is about, and a way to read what they refer to. Lists of other products are left out. */
export function thingsOf(data: unknown[]) {
  const things: Thing[] = []
  const byId = new Map<unknown, Thing>()
  const collect = (value: unknown, levels: number) => {
    if (levels === 0) return
    if (Array.isArray(value)) for (const entry of value) collect(entry, levels - 1)
    else if (isRecord(value) && things.length < most) {
      things.push(value)
      const id = value['@id']
      if (id && sizeOf(value) > sizeOf(byId.get(id))) byId.set(id, value)
      collect([value['@graph'], value.mainEntity, value.about], levels - 1)
    }
  }
  collect(data, 10)

  /** What a property holds, as a list. */
  const read = (thing: Thing | undefined, property: string): unknown[] =>
    [thing?.[property]]
      .flat(2)
      .slice(0, 300)
      .flatMap((value) => (isRecord(value) ? (byId.get(value['@id']) ?? value) : (value ?? [])))

  return {
    things: things.filter((thing) => !thing['@id'] || byId.get(thing['@id']) === thing),
    read,
    readThings: (thing: Thing | undefined, property: string) => read(thing, property).filter(isRecord),
    /** The first text, also of a thing that has a name or a value. */
    readText(thing: Thing | undefined, property: string) {
      for (const value of read(thing, property)) {
        const text = isRecord(value) ? [value['@value'] ?? value.name ?? value.value].flat()[0] : value
        if ((typeof text === 'string' && text.trim()) || typeof text === 'number') return String(text)
      }
      return ''
    },
  }
}

export type Things = ReturnType<typeof thingsOf>

const sizeOf = (thing: Thing | undefined) => Object.keys(thing ?? {}).length

/** Whether a thing is of one of these types, with or without the address of schema.org before it. */
export const isOfType = (thing: Thing, types: RegExp) =>
  [thing['@type']].flat().some((type) => typeof type === 'string' && types.test(lastWord(type)))

/** "InStock" of "https://schema.org/InStock". */
export const lastWord = (address: string) => address.replace(/^.*[/#:]/s, '').trim()
