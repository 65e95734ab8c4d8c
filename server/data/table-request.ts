import { z } from 'zod'
import type { Comparison, TableRequest, Where } from '~/app/core/backend/request'

// What got lost on its way to us, such as a condition, must not change every row there is.
const filled = <Schema extends z.ZodType<object>>(schema: Schema) =>
  schema.refine((given) => Object.keys(given).length > 0, 'This is empty')

const value = z.union([z.string(), z.number(), z.boolean()])

const comparison: z.ZodType<Comparison> = z.strictObject({
  in: z.array(value).optional(),
  not: value.nullable().optional(),
  above: value.optional(),
  from: value.optional(),
  below: value.optional(),
  upTo: value.optional(),
})

const where: z.ZodType<Where> = z.record(
  z.string(),
  z.lazy(() => z.union([value.nullable(), filled(comparison), z.array(filled(where))])),
)

const values = filled(z.record(z.string(), z.unknown()))
const columns = z.array(z.string())
const count = z.int().min(0)

export const tableRequest: z.ZodType<TableRequest> = z.discriminatedUnion('action', [
  z.strictObject({
    action: z.literal('read'),
    columns: columns.optional(),
    where: where.optional(),
    order: z
      .array(
        z.strictObject({
          by: z.string(),
          descending: z.boolean().optional(),
          nullsLast: z.boolean().optional(),
        }),
      )
      .optional(),
    offset: count.optional(),
    limit: count.optional(),
  }),
  z.strictObject({
    action: z.literal('insert'),
    values: filled(z.array(values)),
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
