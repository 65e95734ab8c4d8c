/** Proves that whoever comes back from a provider or a mail left from this browser. */
export function deviceKey() {
  const name = 'tov.device.v1'
  const key = localStorage.getItem(name) ?? crypto.getRandomValues(new Uint32Array(8)).join('-')
  localStorage.setItem(name, key)
  return key
}
