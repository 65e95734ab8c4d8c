/** Among the functions of this build, by the name they have in addresses. Throws when there is none. */
declare module '#tanstack-start-server-fn-resolver' {
  export function getServerFnById(id: string, access: { origin: 'client' }): Promise<unknown>
}
