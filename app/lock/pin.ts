export const sanitizePin = (typed: string) => typed.replace(/[^0-9]/g, '').slice(0, 8)

/** PINs of four and five digits were once allowed, and still unlock. */
export const isValidPin = (pin: string) => /^[0-9]{4,8}$/.test(pin)

export const isValidNewPin = (pin: string) => /^[0-9]{6,8}$/.test(pin)
