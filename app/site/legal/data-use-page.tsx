/*
 * Renders the short notice on how data is used, as a column of rows with an icon and a title.
 * `dataUseSections` supplies the rows that hold a single paragraph, and the page adds the last one
 * by hand. The text is fixed except for one sentence on gift recommendations, which follows the
 * configuration. The privacy policy tells the same story at greater length, so a change to what is
 * promised here usually concerns `policySections` as well.
 */
import {
  Activity,
  Archive,
  ChartNoAxesColumn,
  Clock,
  Lightbulb,
  ScanBarcode,
  Server,
  Share2,
  ShoppingBag,
  SlidersHorizontal,
  User,
  Users,
} from 'lucide-react'
import { publicConfig } from '~/app/core/configuration/public-config'
import { ReadingPage, ReadingRow } from '../reading-page'
import { RelatedLinks } from '../related-links'

export function DataUsePage() {
  // "Your choices" stands outside the list because it carries links, whereas a listed section has
  // room for one plain string. The date in `updated` is typed in by hand: editing a section
  // doesn't move it.
  return (
    <ReadingPage
      look="rows"
      className="tov-boutique-information"
      eyebrow="Tovera"
      title="Data Use Notice"
      updated="31 October 2026"
      lead="A short, plain-English explanation of the main ways data is used in the current production app. For lawful bases, rights and the full details, read the Privacy Policy."
    >
      {dataUseSections().map(({ icon, title, text }) => (
        <ReadingRow key={title} icon={icon} title={title}>
          <p>{text}</p>
        </ReadingRow>
      ))}
      <ReadingRow icon={<SlidersHorizontal />} title="Your choices">
        <p>
          You decide what to add, whom to share with and whether Price Watch runs. You can remove records,
          leave shared plans, export or back up your data, and delete your account. You can also ask us about
          your data, complain, withdraw consent to analytics, and object to what we do on the basis of
          legitimate interests.
        </p>
        <RelatedLinks
          links={[
            ['Privacy Policy', '/privacy'],
            ['Delete account & data', '/delete-account-info'],
          ]}
        />
      </ReadingRow>
    </ReadingPage>
  )
}

/**
 * Order here is the order on the page. The titles serve as React keys, so each has to be
 * different.
 */
function dataUseSections() {
  // Read on each call and not on import, so the sentence about AI matches the configuration at the
  // time of rendering. When `asksLanguageModel` is true, the notice explains what the "AI ideas"
  // button passes on; when it is false, it says that no outside AI service takes part. The privacy
  // policy makes the same choice from the same setting, in its own words.
  const { asksLanguageModel } = publicConfig()
  // Periods are written out, not taken from a setting. The 90 days for analytics and error reports
  // and the year for settled requests also appear in the privacy policy, and nothing but care
  // keeps the two alike. The same goes for the sentence that no experiments are running.
  return [
    {
      icon: <User />,
      title: 'Account and planning data',
      text: 'Your account or guest identity and the plans you save let us provide Tovera and keep it in step on your devices.',
    },
    {
      icon: <Users />,
      title: 'Information about other people',
      text: 'Keep what you note about the people you give to, and those you plan with, short and useful. Leave out health details. If you use the contact picker, Tovera takes only the name you choose.',
    },
    {
      icon: <ChartNoAxesColumn />,
      title: 'First-party analytics and experiments',
      text: 'Analytics stay off on this device until you allow them. Events say which feature was used, not what you wrote in it, and are deleted after 90 days. No experiments are running. You can change your choice on the Privacy Policy page.',
    },
    {
      icon: <Activity />,
      title: 'Diagnostics and reliability',
      text: 'When something fails, a short technical report helps us repair it. It leaves out gift names, notes and people, and is deleted after 90 days.',
    },
    {
      icon: <ScanBarcode />,
      title: 'Camera, barcodes and imports',
      text: 'The camera opens when you photograph a gift or receipt. Tovera reads no barcodes. What you share into the Android app is shown to you before it is saved.',
    },
    {
      icon: <ShoppingBag />,
      title: 'Shopping links and Price Watch',
      text: 'Tovera looks up a product when you give it a link. Price Watch compares the price of a gift with the one it started from, without sending you notices. It ends when you buy the gift, stop it or change the link. What you saved stays on record after you buy.',
    },
    {
      icon: <Lightbulb />,
      title: 'Gift recommendations',
      text: `Ideas come from the preferences you saved and from what you search for in Quick Notes. ${
        asksLanguageModel
          ? 'If you press "AI ideas", an outside language model is told what the person likes, but not who they are.'
          : 'No outside AI service takes part.'
      }`,
    },
    {
      icon: <Share2 />,
      title: 'Sharing',
      text: 'Plans are private until you share them. A share shows only what it needs.',
    },
    {
      icon: <Server />,
      title: 'Current service providers',
      text: 'Companies that host Tovera or send its emails handle data for us. Google or Microsoft takes part if you sign in with them, and Google Analytics if you allow it. Shops and our affiliate network learn of a visit when you follow their link.',
    },
    {
      icon: <Archive />,
      title: 'Product catalogue and archives',
      text: 'Public facts about products are kept in a catalogue that everybody shares. Finished plans stay in your archive and are not pulled into new ones.',
    },
    {
      icon: <Clock />,
      title: 'Retention',
      text: 'Analytics and error reports go after 90 days, support and privacy requests a year after they are settled. Price watches, expired invitations and the receipts of restored backups stay with your plans and account, and go when you delete those.',
    },
  ]
}
