/*
 * Shows the recorded facts of a person with a button to edit them, and below it a disclosure for
 * resetting hidden gift suggestions. The facts arrive ready ordered and filtered from
 * profileFacts, so nothing is sorted or left out here. Editing itself belongs to the parent, which
 * passes onEdit.
 */
import type { Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { Disclosure } from '~/app/ui/page/disclosure'
import { profileFacts } from './recipient-profile'
import { RecommendationResetControl } from './recommendation-reset-control'

interface ProfileDetailsProps {
  person: Room
  onEdit: () => void
}

export const ProfileDetails = ({ person, onEdit }: ProfileDetailsProps) => (
  <>
    <ProfileFacts person={person} onEdit={onEdit} />
    <Disclosure summary="Gift suggestion preferences">
      <RecommendationResetControl person={person} />
    </Disclosure>
  </>
)

function ProfileFacts({ person, onEdit }: ProfileDetailsProps) {
  // Empty when nothing at all is recorded; the list is then not drawn, and the button and advice
  // change their words.
  const facts = profileFacts(person)
  const [action, advice] = facts.length
    ? [
        'Add or change a useful detail',
        'There is no profile to complete. Empty fields simply mean not recorded.',
      ]
    : [
        'Add a helpful detail',
        'Nothing else is recorded yet. Their name is enough; add a birthday or preference only when it helps you plan.',
      ]
  // A fact with labels is drawn as separate chips, one without as plain text. Captions and labels
  // can serve as keys because neither repeats within its list.
  return (
    <>
      {facts.length > 0 && (
        <dl className="profile-facts">
          {facts.map(({ caption, labels, text }) => (
            <div key={caption}>
              <dt>{caption}</dt>
              <dd>
                {labels
                  ? labels.map((label) => (
                      <span key={label} className="profile-label">
                        {label}
                      </span>
                    ))
                  : text}
              </dd>
            </div>
          ))}
        </dl>
      )}
      <Button variant="secondary" className="w-full whitespace-normal" onClick={onEdit}>
        {action}
      </Button>
      <p className="my-2 text-support text-muted-foreground">{advice}</p>
    </>
  )
}
