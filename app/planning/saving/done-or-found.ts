/** Does something. Where that seems to fail, it is looked for first: perhaps only the answer got lost. */
export async function doneOrFound<Done>(
  work: () => Promise<Done>,
  find: () => Promise<Done | null | undefined>,
) {
  try {
    return await work()
  } catch (failure) {
    const found = await find().catch(() => null)
    if (!found) throw failure
    return found
  }
}
