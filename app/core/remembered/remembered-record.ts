import { z } from 'zod/mini'
import { deviceStorage } from '../device-storage/device-storage'

/** One of these choices; anything else that is stored reads as none. */
export const oneOf = <const Choices extends readonly (string | boolean)[]>(...choices: Choices) =>
  z.catch(z.nullable(z.literal(choices)), null)

/** Choices that belong together. A missing group reads as none of them. */
export const group = <Shape extends z.core.$ZodLooseShape>(shape: Shape) => {
  const fields = z.object(shape)
  return z.catch(fields, () => fields.parse({}))
}

/** A record that this device keeps for a person, in a version of its own. */
export function rememberedRecord<Shape extends z.core.$ZodLooseShape>(prefix: string, shape: Shape) {
  const fields = z.object(shape)
  const stored = z.object({ version: z.literal(1), ...shape })
  const nameOf = (owner: string[]) => {
    const ids = owner.map((id) => encodeURIComponent(id.trim()))
    return ids.every(Boolean) ? prefix + ids.join(':') : null
  }
  const read = (...owner: string[]) => {
    const name = nameOf(owner)
    const { data } = stored.safeParse(name && deviceStorage.readJson(name))
    return fields.parse(data ?? {})
  }
  return {
    read,
    /** Replaces the fields that are given, and gives back the whole. */
    save(owner: string[], change: Partial<z.infer<typeof fields>>) {
      const record = { ...read(...owner), ...change }
      const name = nameOf(owner)
      if (name) deviceStorage.write(name, JSON.stringify({ version: 1, ...record }))
      return record
    },
  }
}
