import { z } from 'zod'

export const captchaToken = z.string().max(2048).optional()

/** What a browser is known by while its visitor is away, reading a mail or with a provider. */
export const deviceKey = z.string().min(20).max(100)

/** Whether the list on this device stays there, since it is somebody else's. */
export const leavesList = z.boolean().optional()

/** People type their address with capitals and spaces, and mean the same. */
export const emailAddress = z
  .string()
  .max(320)
  .transform((typed) => typed.trim().toLowerCase())

/** What the user keeps with their own record. */
export const metadata = z
  .record(z.string(), z.unknown())
  .refine((given) => JSON.stringify(given).length <= 10_000)
  .optional()
