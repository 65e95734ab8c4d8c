/** A redirect whose headers can still be added to. */
export const leadTo = (location: string) => new Response(null, { status: 302, headers: { location } })
