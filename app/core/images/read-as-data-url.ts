/**
 * Turns FileReader's events into a promise, which fails with the reader's own error.
 */
export const readAsDataUrl = (file: Blob) =>
  new Promise<string>((done, fail) => {
    const reader = new FileReader()
    reader.onload = () => done(String(reader.result))
    reader.onerror = () => fail(reader.error)
    reader.readAsDataURL(file)
  })
