/*
 * Builds the privacy policy as a list of titled sections, worded to fit how the service is
 * configured. `policySections` reads the configuration once per call. Most of the text is fixed,
 * but paragraphs or sentences about a bot check, Google Analytics, a language model, an affiliate
 * script and connected applications depend on settings. The privacy page turns the titles into
 * contents and anchors and places the bodies beneath them. One section contains the working
 * analytics control, so people can decide right where the matter is explained.
 */
import { Link } from '@tanstack/react-router'
import { Trash2 } from 'lucide-react'
import type { ReactNode } from 'react'
import { publicConfig } from '~/app/core/configuration/public-config'
import { Button } from '~/app/ui/button'
import { AnalyticsChoiceControl } from './analytics-choice-control'

/**
 * One entry of the policy. Its place in the array is its place on the page and in the contents. It
 * has no id of its own, since the page makes one from the title.
 */
interface PolicySection {
  /**
   * Serves as heading, React key, entry in the contents and source of the anchor, so it must be
   * unique. `anchorOf` lowers the case and turns each run of characters other than a to z into one
   * hyphen: 'Diagnostics, security and abuse prevention' gives
   * 'diagnostics-security-and-abuse-prevention'. Digits vanish in the same way, so two titles that
   * differ in a number alone would share an anchor. Rewording a title changes its anchor, and
   * links to the old one no longer find the section.
   */
  title: string
  /**
   * Nodes and not a string, because sections hold several paragraphs, links, a button and a
   * control with state. The page sets them directly below the heading without a paragraph around
   * them, so each body brings its own.
   */
  content: ReactNode
}

/** What becomes of people's data, in the words of this service as it is set up here. */
export function policySections(): PolicySection[] {
  // Read inside the function, so the policy follows the configuration at the time of the call and
  // not at import. `policySections` uses no hooks and can be called like any function; those of
  // `AnalyticsChoiceControl` run later, when React renders it. Some settings are tested further
  // down, right beside the sentence they decide, and `complaintsUrl` goes straight into its link.
  const config = publicConfig()
  // Either key is enough for the sentence about Cloudflare. `??` turns to the default key only
  // when the first is null or undefined, and `Boolean` reduces the result to a yes or no, which is
  // all the text needs. The sentence itself starts with a space, because JSX drops the line break
  // before it and would otherwise join it to the full stop. The sentence on the affiliate
  // network's script does the same.
  const hasBotCheck = Boolean(config.turnstileSiteKey ?? config.turnstileDefaultSiteKey)
  // Holds the measurement ID if both settings are there, and otherwise an empty or missing value
  // that hides the paragraph. The order matters: `&&` hands back its last operand, so with the two
  // swapped the page would print the script's address as the ID. An ID without a script address
  // leaves the paragraph out, as no script could then be loaded from it. The paragraph before it
  // and the choice control stay in either case, since they concern first-party analytics too.
  const measurementId = config.analyticsScriptUrl && config.analyticsMeasurementId
  // Several passages lean on things outside their own section. "The form below" is right because
  // the page places the request form after the whole list, and "Data protection complaint" quotes
  // a choice by name. The affiliate sentence appears under the same setting as the remark in the
  // page's introduction, so the promise of a description and the description come and go together.
  // Periods such as 90 days, 400 days and a year are plain text that nothing calculates: whoever
  // changes how long something is kept has to change the words here, and in the short notice where
  // it repeats them.
  return [
    {
      title: 'Information Tovera can handle',
      content: (
        <>
          <p>
            Your account email, an internal identifier for your account or guest session, when you sign in,
            and what you enter to plan: people, gifts, events, budgets, payments, dates, notes and hiding
            places.
          </p>
          <p>
            You can also note what somebody likes and which sizes they wear. Please leave out anything about
            health.
          </p>
          <p>
            Tovera reads the product links and searches you give it. Photos you add to gifts and receipts go
            to private storage.
          </p>
        </>
      ),
    },
    {
      title: 'Information about other people',
      content: (
        <>
          <p>
            What Tovera knows about the people you give to, children included, comes from you, your
            co-planners, or a wishlist they share. Note only what helps you choose a gift.
          </p>
          <p>
            It also keeps the email addresses you send invitations to, and the names that family members leave
            when they buy from a shared list.
          </p>
        </>
      ),
    },
    {
      title: 'Contact picker, camera and shared-in content',
      content: (
        <>
          <p>From a contact you pick, Tovera takes the name and nothing else.</p>
          <p>
            The camera opens when you take a photo of a gift or receipt, and Tovera gets that one photo. What
            you share into the Android app is shown to you before it is saved.
          </p>
        </>
      ),
    },
    {
      title: 'Optional AI screenshot scanning',
      content: (
        <>
          <p>
            If you ask for it, Tovera finds the products and prices on a screenshot or receipt. Text
            recognition on our own server does this. No outside AI service gets the picture. A receipt that
            you keep with a gift, or a picture on the import page, is read on your device instead.
          </p>
          <p>
            Screenshots can show addresses, order numbers or payment details, so look before you send one.
            Nothing is saved until you have reviewed it. The screenshot and the text on it are not kept,
            except for a photo that you choose for a gift. The lawful basis is our contract with you.
          </p>
        </>
      ),
    },
    {
      title: 'How information is used',
      content: (
        <p>
          To keep your plans, show them on your devices, share what you choose to share, and answer you.
          Reminders are optional, and leave names, gifts and prices out of the lock screen.
        </p>
      ),
    },
    {
      title: 'Lawful bases',
      content: (
        <>
          <p>
            <b>Contract.</b> Keeping your account and plans. With a permanent account you agree to the Terms
            of Use.
          </p>
          <p>
            <b>Legitimate interests.</b> Keeping the service safe and working.
          </p>
          <p>
            <b>Legal obligation.</b> Records the law asks us to keep.
          </p>
          <p>
            <b>Consent.</b> The newsletter and optional analytics. Both are off until you ask for them, and
            you can withdraw at any time.
          </p>
        </>
      ),
    },
    {
      title: 'Optional gift inspiration and voucher newsletter',
      content: (
        <>
          <p>
            Gift ideas and offers by email, every 3 days once newsletters begin, and only if you ask for them.
            We record your address, where and when you signed up, and when you confirmed or left. Nothing is
            sent before you have confirmed, by a link or with the email of your new account.
          </p>
          <p>
            The links in our emails hold a key, of which we keep only a one-way hash. Our mail provider
            delivers the emails. You can stop them with the link in the email you confirmed with, or in your
            account.
          </p>
        </>
      ),
    },
    {
      title: 'First-party analytics and controlled experiments',
      content: (
        <>
          <p>
            If you allow it, Tovera records which features are used, on what kind of device, and from which
            page. These records can carry your account's identifier, but never names, gifts or notes from your
            plans. They are deleted after 90 days. No experiments are running.
          </p>
          {measurementId && (
            <p>
              With the same permission, Google Analytics counts visits to our public pages, under the
              measurement ID {measurementId}.
            </p>
          )}
          <AnalyticsChoiceControl />
        </>
      ),
    },
    {
      title: 'Diagnostics, security and abuse prevention',
      content: (
        <>
          <p>
            When something fails, Tovera records the kind of error, the page, the kind of device and your
            account's identifier, but nothing you typed. These reports are deleted after 90 days. While you
            have Tovera open, it notes that your account is active, and forgets that within a day.
          </p>
          <p>
            To stop people guessing passwords or flooding our forms, we count attempts for up to an hour. A
            browser you have signed in with is recognised for 400 days, so that strangers' attempts don't lock
            you out.
            {hasBotCheck && ' Cloudflare checks on our sign-in pages that you are not a robot.'}
          </p>
        </>
      ),
    },
    {
      title: 'Product lookup, recommendations and Price Watch',
      content: (
        <>
          <p>
            When you save a product link, our server opens the shop's page to read its name, price and
            picture. The shop doesn't learn who asked.
          </p>
          <p>
            Price Watch compares a gift's price with what it cost when the watch began. It ends when you buy
            the gift, stop it or change the link. What you saved stays on record with the gift.
          </p>
          <p>
            Recommendations come from the preferences you saved and from searches in Quick Notes.{' '}
            {config.asksLanguageModel
              ? 'If you press "AI ideas", an outside language model is told the occasion, the budget, the age group and what the person likes, but not who they are.'
              : 'No outside AI service takes part.'}
          </p>
        </>
      ),
    },
    {
      title: 'Service providers and other recipients',
      content: (
        <>
          <p>
            The companies that host Tovera, its database and its photos, and the one that sends our emails,
            handle data for us. Google or Microsoft tells us your email address and name if you sign in with
            them.
          </p>
          <p>
            Product pictures can come straight from a shop, which then sees your device's internet address.
            When you follow a shopping link, the shop and our affiliate network learn that you came from
            Tovera.
            {config.affiliateScriptUrl &&
              " The network's script runs on most of our pages to credit those visits, but not where you sign in or open an invitation."}
          </p>
        </>
      ),
    },
    {
      title: 'International processing',
      content: (
        <p>
          Some of these companies may handle data outside the UK. Where they do, we rely on UK adequacy
          regulations or on contract terms that the UK approves for such transfers.
        </p>
      ),
    },
    {
      title: 'Sharing with other people',
      content: (
        <>
          <p>
            Your plans are private until you share them. A share shows what you chose and nothing else, and
            you can end it.
          </p>
          <p>
            In a household, co-planners see the gifts you plan there, except for the people you hide from them
            and the gifts you keep to yourself. When you leave, you lose access: the gifts you keep to
            yourself go with you, and the plans stay with the household's owner.
          </p>
          {config.connectsApps && (
            <p>
              Another application that you connect to your account can see your plans and add to them, until
              you end that on your account page.
            </p>
          )}
        </>
      ),
    },
    {
      title: 'Sensitive information and automated decisions',
      content: (
        <p>
          We don't ask for health, religion or other special-category data, and the old allergy field is gone.
          No decision with a significant effect on anybody is left to a computer.
        </p>
      ),
    },
    {
      title: 'Security',
      content: (
        <p>
          Passwords and sign-in keys are kept as one-way hashes. Each request reaches only what its sender may
          see. No service is safe from everything, so use a password of its own and lock your phone.
        </p>
      ),
    },
    {
      title: 'Retention and deletion',
      content: (
        <>
          <p>
            Your plans stay until you delete them. People you remove can be brought back for 30 days. Sign-ins
            end after 400 days without a visit.
          </p>
          <p>
            Support and privacy requests are deleted a year after they are settled, newsletter sign-ups that
            nobody confirms after 30 days. An address that unsubscribes stays on record as unsubscribed.
          </p>
          <p>
            Deleting your account removes it with the plans it owns. Plans that belong to others stay, and so
            does a complaint we haven't answered yet.
          </p>
          <div className="policy-call-out">
            <Trash2 />
            <div>
              <p className="font-bold">Delete your account and data</p>
              <p>
                You can delete a signed-in account immediately from Account settings, or use our public
                deletion page if you no longer have access to the app.
              </p>
              <Button asChild variant="outline" size="sm">
                <Link to="/delete-account-info">Account & data deletion</Link>
              </Button>
            </div>
          </div>
        </>
      ),
    },
    {
      title: 'Data-protection complaints',
      content: (
        <p>
          Use the form below and choose "Data protection complaint". We acknowledge it within 30 days. You can
          also{' '}
          <a href={config.complaintsUrl} target="_blank" rel="noopener noreferrer" className="text-link">
            complain to the Information Commissioner's Office
          </a>
          .
        </p>
      ),
    },
    {
      title: 'Your data-protection rights',
      content: (
        <>
          <p>
            Under UK law you can ask for a copy of your data, have it corrected or deleted, limit its use,
            take it elsewhere, and withdraw consent. You can object to what we do on the basis of legitimate
            interests.
          </p>
          <p>
            This holds too if somebody else wrote about you in Tovera. Tell us in the form below what you
            would like.
          </p>
        </>
      ),
    },
  ]
}
