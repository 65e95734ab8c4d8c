// Stands in for the vendor's script: every visitor passes at once, unless the page asks for something else.
window.turnstile = {
  render(container, { action, callback, 'error-callback': fail }) {
    container.textContent = `Checking ${action}`
    setTimeout(() => (window.botCheckFails ? fail() : callback(`${action}:good`)))
    return 'widget'
  },
  remove() {},
}
