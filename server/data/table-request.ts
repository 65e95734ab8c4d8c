import { z } from 'zod'
import type { Comparison, TableRequest, Where } from '~/app/core/backend/request'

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
  z.lazy(() => z.union([value.nullable(), comparison, z.array(where)])),
)

// A condition lost on its way must not change every row there is.
const someWhere = where.refine(
  (conditions) => Object.keys(conditions).length > 0,
  'name at least one condition',
)

const values = z.record(z.string(), z.unknown())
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
    values: z.array(values),
    returning: columns.optional(),
    onConflict: z.strictObject({ columns, existing: z.enum(['keep', 'update']) }).optional(),
  }),
  z.strictObject({ action: z.literal('update'), values, where: someWhere, returning: columns.optional() }),
  z.strictObject({ action: z.literal('delete'), where: someWhere, returning: columns.optional() }),
])
