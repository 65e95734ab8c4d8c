/*
 * Shows the terms of use as a reading page: a heading, one row for each section of a fixed list,
 * and a closing line that links to the privacy page and the data use notice. The wording sits in
 * the list and the layout in the component, so a section can be added or moved without touching
 * the markup. Rows appear in list order.
 */
import { Link } from '@tanstack/react-router'
import { ReadingPage, ReadingRow } from '../reading-page'

export function TermsPage() {
  // The date is a plain string that nothing derives from the sections, so it has to be changed by
  // hand along with them.
  return (
    <ReadingPage
      look="rows"
      className="tov-boutique-information"
      eyebrow="Quillmere"
      title="Terms of Use"
      updated="30 October 2026"
      lead="These terms explain the basic rules for using Tovera."
    >
      {TERMS_SECTIONS.map(({ title, text }) => (
        <ReadingRow key={title} title={title}>
          <p>{text}</p>
        </ReadingRow>
      ))}
      <p className="reading-end">
        Privacy and data use are explained separately on the{' '}
        <Link to="/privacy" className="text-link">
          Privacy page
        </Link>{' '}
        and{' '}
        <Link to="/data-use" className="text-link">
          Data Use Notice
        </Link>
        .
      </p>
    </ReadingPage>
  )
}

/**
 * Each title doubles as the React key of its row, so two sections must not share one. The
 * component above can use this constant because it runs only after the whole module has been
 * evaluated. The texts are plain strings, so markup written into them would show as literal
 * characters.
 */
const TERMS_SECTIONS = [
  {
    title: 'Agreement to these terms',
    text: 'Quillmere provides Tovera. You agree to these terms when you create a permanent account. If you plan as a guest, they apply to you while you use Tovera.',
  },
  {
    title: 'Using Tovera',
    text: 'Tovera is for planning your own gifts, not for running a business. You answer for what you add. Leave out sensitive details that no gift needs, such as medical ones.',
  },
  {
    title: 'Product information',
    text: "Prices, stock and pictures change. What counts is the shop's own page at the moment you buy.",
  },
  {
    title: 'Affiliate links and advertising',
    text: 'Offers from our partners, and links marked "Ad", are affiliate advertising. We may earn a commission when you buy through them, and you pay no more for it. The shops set the savings, the codes and their last day. What they and the affiliate network do with your data is in their own privacy terms.',
  },
  {
    title: 'Shared planning',
    text: 'Share plans only with people you trust. Depending on what you allow, they can see your gifts, take over tasks or change the plan. You choose who they are, and you can end a share.',
  },
  {
    title: 'Your account',
    text: 'Keep your password and the links we email you to yourself. You can delete your account in its settings. That also deletes the households you own, for everybody who plans in them. A guest plan belongs to an identity without a name, so nobody can give it back to you once your browser has forgotten it.',
  },
  {
    title: 'App availability',
    text: 'Features may change, pause or end. We may limit or close accounts that are used to harm others or the service. None of this takes away rights that the law gives you.',
  },
]
