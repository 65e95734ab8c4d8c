/*
 * Tells whether a text is a well-formed UUID, without throwing.
 */
import { z } from 'zod'

export const isId = (text: string) => z.uuid().safeParse(text).success
