import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import { uploadGiftFile } from '~/app/core/backend/files'
import { isRefusal } from '~/app/core/backend/refused'
import { signIns } from '~/app/core/backend/sign-in'
import { newId } from '~/app/core/new-id'
import { extensionOf, TOO_LARGE, validateGiftPhotoFile } from './photo-file'
import { GIFT_PHOTO_MAX_BYTES } from './photo-reference'

interface Kind {
  prefix: string
  /** What people call such a file, in full and for short. */
  named: string
  short: string
  /** What is stored of a chosen file. Its failure says what is wrong with that. */
  prepare: (file: Blob) => Promise<Blob>
  signedUrls: (references: string[]) => Promise<Record<string, string>>
  cleanUp: (reference: string) => Promise<{ ok: boolean; removed: boolean; inUse: boolean }>
}

interface Address {
  url: Promise<string | null>
  until: number
}

const reuseFor = 90_000

/** Files of gifts that only those who see the gift may load. Nothing of them is kept on the device. */
export function privateFiles({ prefix, named, short, prepare, signedUrls, cleanUp }: Kind) {
  let addresses = new Map<string, Address>()
  let uploadedHere = new Set<string>()
  const ask = askTogether(signedUrls)

  function load(reference: string) {
    const address: Address = {
      until: Number.POSITIVE_INFINITY,
      url: ask(reference).then((url) => {
        // Signed out, or the file removed, while the server was asked.
        if (addresses.get(reference) !== address) return null
        address.until = url ? Date.now() + reuseFor : 0
        return url
      }),
    }
    addresses.set(reference, address)
    return address.url
  }

  clearOnSignOut(() => {
    addresses = new Map()
    uploadedHere = new Set()
  })

  async function clean(reference: string) {
    uploadedHere.delete(reference)
    const outcome = await cleanUp(reference).catch(() => ({ ok: false, removed: false, inUse: false }))
    if (outcome.removed) addresses.delete(reference)
    return outcome
  }

  return {
    /** Stores a file and gives back what the gift has to name. The gift itself is not changed. */
    async upload(householdId: string, file: File) {
      const check = validateGiftPhotoFile(file)
      if (!check.ok) throw new Error(check.message)
      const prepared = await prepare(file)
      if (prepared.size > GIFT_PHOTO_MAX_BYTES) throw new Error(TOO_LARGE)
      const nobody = `We couldn't identify who is uploading this ${named}.`
      const user = await signIns.currentUser().catch((cause) => {
        throw new Error(nobody, { cause })
      })
      if (!user) throw new Error(nobody)
      const path = `${householdId}/${user.id}--${newId()}.${extensionOf(prepared)}`
      await uploadGiftFile(path, prepared).catch((error) => {
        if (isRefusal(error)) throw error
        throw new Error(`We couldn't upload that ${short}. Your gift has not been changed.`, { cause: error })
      })
      uploadedHere.add(prefix + path)
      return prefix + path
    },

    /** Where the browser can load it for some minutes, or null. A web address stays as it is. */
    async signedUrl(value: string | null | undefined) {
      if (!value?.startsWith(prefix)) return value || null
      const address = addresses.get(value)
      return address && address.until > Date.now() ? address.url : load(value)
    },

    forgetUrl: (reference: string) => void addresses.delete(reference),

    /** Throws a file away unless a saved gift names it. Answers whether it is gone, and never fails. */
    remove: async (reference: string) => (await clean(reference)).removed,

    /** The same after a save: fails when what was uploaded here is in no gift. */
    async removeIfUnused(reference: string) {
      const isNew = uploadedHere.has(reference)
      const { ok, inUse, removed } = await clean(reference)
      if (isNew && !(ok && inUse)) throw new Error(`We couldn't confirm that the ${short} was saved.`)
      return removed
    },
  }
}

/** Sends what is asked for at the same moment as one question. What fails has no answer. */
function askTogether(answer: (questions: string[]) => Promise<Record<string, string>>) {
  let waiting: string[] = []
  let answers: Promise<Record<string, string>> | undefined
  const send = () => {
    const questions = waiting
    waiting = []
    answers = undefined
    return answer(questions)
  }
  return (question: string) => {
    waiting.push(question)
    answers ??= Promise.resolve().then(send)
    return answers.then(
      (found) => found[question] ?? null,
      () => null,
    )
  }
}
