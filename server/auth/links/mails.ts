/*
 * Words the mails about an address or a password and hands them to `mailWithLink`. The first two
 * carry a link made for one purpose, and their time limits are plain text that must agree with
 * `minutes` in links.ts: 24 * 60 for confirming, 60 for a reset.
 */
import { mailWithLink } from '../../mail/mail-with-link'

export const confirmationMail = (to: string, link: string) =>
  mailWithLink(to, link, {
    subject: 'Confirm your email for Tovera',
    why: 'Please confirm that this is your email address. Your gift lists then stay with you on every device.',
    button: 'Confirm my email',
    limits: 'The link works once, within the next 24 hours.',
    otherwise: 'If you didn’t ask for this, you can ignore this email and nothing will happen.',
  })

export const passwordMail = (to: string, link: string) =>
  mailWithLink(to, link, {
    subject: 'Set a new password for Tovera',
    why: 'You asked to set a new password for your Tovera account.',
    button: 'Set a new password',
    limits: 'The link works once, within the next hour.',
    otherwise: 'If you didn’t ask for this, you can ignore this email. Your password stays as it is.',
  })

/**
 * Takes the site instead of a link: its button leads to the page where a reset is asked for, so
 * this mail holds no code.
 */
export const passwordNotice = (to: string, site: string) =>
  mailWithLink(to, `${site}/forgot-password`, {
    subject: 'Your Tovera password was changed',
    why: 'The password of your Tovera account has just been changed.',
    button: 'Set a new password',
    limits: 'If this was you, there is nothing to do.',
    otherwise: 'If it wasn’t you, set a new password now. That signs out everybody else.',
  })
