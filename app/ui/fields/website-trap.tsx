import { notKept } from '../typed/typed-words'

/** A field `website` that people neither see nor reach: whoever fills it in is a robot. */
export function WebsiteTrap({ id }: { id?: string }) {
  return (
    <div className="website-trap" aria-hidden>
      <label>
        Website
        <input id={id} name="website" type="text" tabIndex={-1} autoComplete="off" {...notKept} />
      </label>
    </div>
  )
}
