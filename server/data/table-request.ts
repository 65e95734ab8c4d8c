import { z } from 'zod'
import type { Comparison, Group, TableRequest, Value, Where } from '~/app/core/backend/request'

// What got lost on its way to us, such as a condition, must not change every row there is.
const filled = <Schema extends z.ZodType<object>>(schema: Schema) =>
  schema.refine((given) => Object.keys(given).length > 0, 'This is empty')

// No page asks for more than a few of these. Counted before they are looked at: a finding for each of a million
// wrong ones would fill the memory.
export const few = <Schema extends z.ZodType>(schema: Schema, most = 100) =>
  z
    .unknown()
    .refine(
      (given) => (Array.isArray(given) ? given : Object.keys(Object(given))).length <= most,
      `Give at most ${most}`,
    )
    .pipe(schema)

const value = z.union([z.string(), z.number(), z.boolean()])
const manyValues = z.custom<Exclude<Value, null>[]>(
  (given) =>
    Array.isArray(given) && given.every((one) => ['string', 'number', 'boolean'].includes(typeof one)),
  'Give a list of values',
)

const comparison: z.ZodType<Comparison> = z.strictObject({
  in: manyValues.optional(),
  not: value.nullable().optional(),
  above: value.optional(),
  from: value.optional(),
  below: value.optional(),
  upTo: value.optional(),
})

const condition = z.union([value.nullable(), filled(comparison)])
const group: z.ZodType<Group> = few(z.record(z.string(), condition))
const where: z.ZodType<Where> = few(z.record(z.string(), z.union([condition, few(z.array(filled(group)))])))

const values = filled(z.record(z.string(), z.unknown()))
const columns = few(z.array(z.string()))
const count = z.int().min(0)

export const tableRequest: z.ZodType<TableRequest> = z.discriminatedUnion('action', [
  z.strictObject({
    action: z.literal('read'),
    columns: columns.optional(),
    where: where.optional(),
    order: few(
      z.array(
        z.strictObject({
          by: z.string(),
          descending: z.boolean().optional(),
          nullsLast: z.boolean().optional(),
        }),
      ),
    ).optional(),
    offset: count.optional(),
    limit: count.optional(),
  }),
  z.strictObject({
    action: z.literal('insert'),
    values: few(filled(z.array(values)), 1000),
    returning: columns.optional(),
    onConflict: z.strictObject({ columns, existing: z.enum(['keep', 'update']) }).optional(),
  }),
  z.strictObject({
    action: z.literal('update'),
    values,
    where: filled(where),
    returning: columns.optional(),
  }),
  z.strictObject({ action: z.literal('delete'), where: filled(where), returning: columns.optional() }),
])
