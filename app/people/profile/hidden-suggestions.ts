import { deleteRows } from '~/app/core/backend/data'

declare module '~/app/core/backend/tables' {
  interface Tables {
    gift_memory_prompt_dismissals: {
      id: string
      household_id: string
      room_id: string
      /** What kind of thing was dismissed. */
      field: string
      suggestion: string
      created_at: string
    }
  }
}

/** Lets products that were marked "Not applicable" for somebody appear again. Answers whether there were any. */
export async function resetHiddenSuggestions(roomId: string) {
  const about = { room_id: roomId, field: 'recommendation_product' }
  const forgotten = await deleteRows('gift_memory_prompt_dismissals', about, { returning: ['id'] })
  return forgotten.length > 0
}
