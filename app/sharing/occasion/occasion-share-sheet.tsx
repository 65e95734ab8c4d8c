/*
 * Fills the general share sheet with the words and warnings for an occasion and puts the list of
 * its viewers inside. The access object made here goes to both the sheet and that list, so making
 * a link and taking access back work through the same controls.
 */
import { TriangleAlert } from 'lucide-react'
import type { OpenState } from '~/app/ui/overlays/opened-by'
import { ShareSheet } from '../access/share-sheet'
import { OccasionViewers } from './occasion-viewers'
import { useOccasionAccess } from './use-occasion-access'

/**
 * Opening and closing belong to the caller; that state is passed through to the sheet untouched.
 */
export interface OccasionShareSheetProps extends OpenState {
  occasionId: string
  occasionName: string
}

/** Lets one registered account after another look at an occasion, and says who can. */
export function OccasionShareSheet({ occasionId, occasionName, ...state }: OccasionShareSheetProps) {
  // Called once for both users of it: the rows read from this object which removal is under way,
  // so a second call in the list could leave the two with separate states.
  const access = useOccasionAccess(occasionId, occasionName)
  return (
    <ShareSheet
      {...state}
      shared="occasion"
      access={access}
      title={`Share ${occasionName}`}
      description="Give one registered account read-only access with a single-use invitation. You stay in control of access afterward."
      warning={
        <>
          <p className="text-small text-muted-foreground">
            Should they buy, wrap or edit with you? Then use the round “Share plan” button at the top of this
            page.
          </p>
          <SurpriseCheck />
        </>
      }
      reach="Redeeming the link grants ongoing read-only access to this occurrence only. It does not add the viewer to your household or expose your other plans, full recipient profiles, history, spending or account settings."
    >
      <OccasionViewers occasionId={occasionId} access={access} />
    </ShareSheet>
  )
}

/**
 * The warning is the same for every occasion. Nothing here compares the invited account with the
 * recipients, so the decision rests with whoever shares.
 */
const SurpriseCheck = () => (
  <div className="banner text-small" data-warning>
    <TriangleAlert />
    <div>
      <p>
        <b>Surprise check:</b> anyone who accepts can see the gifts in this occasion, including recipient
        names and shopping details. Do not share it with a recipient if those gifts should stay a surprise.
      </p>
      <p className="mt-2">
        The app does not guess whether an invited account is one of your recipients. Access is deliberately
        granted to the account that redeems the link.
      </p>
    </div>
  </div>
)
