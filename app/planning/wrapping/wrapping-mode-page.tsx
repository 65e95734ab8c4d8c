import { countOf } from '~/app/core/text/count-of'
import { ChangingPart } from '~/app/ui/page/changing-part'
import { Figures } from '~/app/ui/page/figures'
import { Loading } from '~/app/ui/page/loading'
import { PageTitle } from '~/app/ui/page/page-title'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { BackToPlan } from '../plans/back-to-plan'
import { CompletionPause } from '../plans/completion-pause'
import { getPlanHeading } from '../plans/plan-timing'
import { getPlanningMode } from '../plans/planning-mode'
import { usePlanning } from '../use-planning'
import { useWrapping } from './use-wrapping'
import { WrappingPile } from './wrapping-pile'

export function WrappingModePage() {
  const planning = usePlanning()
  const mode = getPlanningMode()
  const wrapping = useWrapping(planning, mode)
  const { pile, selected, wrappedCount, justWrapped } = wrapping
  return (
    <>
      <BackToPlan />
      <PageTitle eyebrow={getPlanHeading(mode, planning.activeYear)} title="Wrapping mode" />
      {planning.isLoading ? (
        <Loading label="Loading the wrapping pile" />
      ) : (
        <>
          <section aria-label="Wrapping overview">
            <h2 className="mb-heading font-display text-section">At a glance</h2>
            <Figures
              label="Wrapping progress"
              figures={{
                'Still to wrap': pile.length,
                'Wrapped gifts': wrappedCount,
                Selected: selected.length,
              }}
            />
            <Ribbon
              className="mt-3"
              label="Wrapping progress"
              value={wrappedCount}
              max={Math.max(1, pile.length + wrappedCount)}
            />
          </section>
          <ChangingPart shows={justWrapped ? 'pause' : 'pile'}>
            {justWrapped ? (
              <WrappedForNow count={justWrapped} isMoreLeft={pile.length > 0} onContinue={wrapping.goOn} />
            ) : (
              <WrappingPile wrapping={wrapping} people={planning.activeRooms} mode={mode} />
            )}
          </ChangingPart>
        </>
      )}
    </>
  )
}

interface WrappedForNowProps {
  count: number
  isMoreLeft: boolean
  onContinue: () => void
}

function WrappedForNow({ count, isMoreLeft, onContinue }: WrappedForNowProps) {
  return (
    <CompletionPause
      title={isMoreLeft ? 'That’s done for now' : 'You’re all caught up.'}
      icon={<GiftGlyph stage="wrapped" className="just-wrapped mb-3 size-9 text-wrapped" />}
      onContinue={isMoreLeft && onContinue}
    >
      {countOf(count, 'gift is', 'gifts are')} wrapped.{' '}
      {isMoreLeft
        ? 'The rest of the wrapping pile can wait until you choose to continue.'
        : 'There are no more gifts ready to wrap.'}
    </CompletionPause>
  )
}
