/** Whether a host is one of the domains or lies below one. */
export const belongsTo = (host: string, domains: readonly string[]) =>
  domains.some((domain) => `.${host.toLowerCase()}`.endsWith(`.${domain}`))
