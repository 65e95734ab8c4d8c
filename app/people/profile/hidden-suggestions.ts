import { deleteRows } from '~/app/core/backend/data'

/** Lets products that were marked "Not applicable" for somebody appear again. Answers whether there were any. */
export async function resetHiddenSuggestions(roomId: string) {
  const about = { room_id: roomId, field: 'recommendation_product' }
  const forgotten = await deleteRows('gift_memory_prompt_dismissals', about, { returning: ['id'] })
  return forgotten.length > 0
}
