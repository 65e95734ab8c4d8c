const name = 'tov.device.v1'

/** Proves that whoever comes back from a provider or a mail left from this browser. */
export function deviceKey() {
  const key = localStorage.getItem(name) ?? crypto.getRandomValues(new Uint32Array(8)).join('-')
  localStorage.setItem(name, key)
  return key
}

/** Whoever comes next to a shared device finds the last link in its history. */
export const forgetDeviceKey = () => localStorage.removeItem(name)
