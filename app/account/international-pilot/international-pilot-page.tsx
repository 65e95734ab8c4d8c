/*
 * Shows how fixed sample values read under a US English profile, and leads back to the plan.
 * buildPresentationSamples supplies the profile and the samples, cards says which to show and in
 * what order, and the page joins the two by name. The page itself saves nothing and switches no
 * setting.
 */
import { Link } from '@tanstack/react-router'
import { CalendarDays, CalendarRange, Clock, DollarSign, Globe } from 'lucide-react'
import { getPlanName, getPlanPath } from '~/app/planning/plans/plan-timing'
import { getPlanningMode } from '~/app/planning/plans/planning-mode'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { buildPresentationSamples } from './presentation-samples'
import './international-pilot.css'

export function InternationalPilotPage() {
  // Everything except the profile ends up in samples under its own name, so that a card can look
  // up its value directly.
  const { profile, ...samples } = buildPresentationSamples('us_presentation_v1')
  const mode = getPlanningMode()
  // Both ways out, the link in the bar and the button at the end, use this path, so they lead to
  // the same plan.
  const plan = getPlanPath(mode)
  // lang and dir are set on the sample value alone: a screen reader can then read it by the
  // profile's language, while label and detail keep that of the page. The heading, locale and
  // currency come from the profile, but the sentences around them name the US and USD outright, so
  // another profile would need new wording too.
  return (
    <>
      <PageBar back={<BackLink to={plan}>Exit pilot</BackLink>}>
        <Badge variant="outline">Invite-only preview</Badge>
      </PageBar>
      <PageTitle
        eyebrow={
          <>
            <Globe className="mr-1.5 inline size-3.5 align-[-2px]" />
            International pilot
          </>
        }
        title={profile.label}
      >
        This pilot checks how a US English presentation profile reads and formats sample values. It does not
        switch your Tovera account, saved data or shopping to the US.
      </PageTitle>
      <section className="rounded-surface bg-primary-soft p-4">
        <h2 className="font-display text-section">Your real data stays UK / GBP</h2>
        <p>
          Saved gifts, budgets, price watches, verified catalogue matches, recommendations, retailer links and
          affiliate behaviour remain on the existing UK/GBP rules.
        </p>
        <p className="mt-2">
          <strong>
            The USD amount below is a fixed sample. It is not a currency conversion and it never relabels one
            of your saved GBP values.
          </strong>
        </p>
      </section>
      <Section title="Presentation samples">
        <p className="text-small text-muted-foreground">
          Profile: {profile.locale} · {profile.sampleCurrency} · no saved pilot preference
        </p>
        <dl className="pilot-samples">
          {cards.map(({ sample, label, detail, Icon }) => (
            <div key={sample}>
              <dt>
                <Icon />
                {label}
              </dt>
              <dd lang={profile.locale} dir={profile.direction} className="font-display text-section">
                {samples[sample]}
              </dd>
              <dd>{detail}</dd>
            </div>
          ))}
        </dl>
      </Section>
      <Section title="What this pilot can and cannot prove">
        <p>
          It can verify presentation formatting, clarity and accessibility for this controlled sample. It
          cannot prove US market demand, retailer coverage, tax or shipping support, legal readiness, live USD
          shopping, exchange-rate correctness or a US launch decision.
        </p>
      </Section>
      <div className="grid justify-items-center">
        <Button asChild>
          <Link to={plan}>Return to {getPlanName(mode)}</Link>
        </Button>
      </div>
    </>
  )
}

/**
 * Each sample has to be a name that buildPresentationSamples returns. With as const the names stay
 * exact in the type, so samples[sample] can be checked and a misspelt name is a type error, not an
 * empty card. The name is the React key as well, so a sample may occur once. The list can follow
 * the component because it is read at render, when the module has already run.
 */
const cards = [
  {
    sample: 'sampleCurrency',
    label: 'Sample currency',
    detail: 'Sample USD value only. This is not one of your saved prices.',
    Icon: DollarSign,
  },
  {
    sample: 'sampleDate',
    label: 'Sample date',
    detail: 'US English date presentation using a fixed test date.',
    Icon: CalendarDays,
  },
  {
    sample: 'sampleDateTime',
    label: 'Sample date and time',
    detail: 'Fixed UTC test instant so the pilot is deterministic on every device.',
    Icon: Clock,
  },
  {
    sample: 'sampleMonth',
    label: 'Sample month',
    detail: 'Month presentation from the same fixed pilot date.',
    Icon: CalendarRange,
  },
] as const
