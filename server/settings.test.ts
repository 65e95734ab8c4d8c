import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { readSettings, schema } from './settings'

test('everything has a value that works on a laptop', () => {
  expect(readSettings({})).toMatchObject({ PORT: 3000, HOST: 'localhost', DATA_DIR: './data' })
  expect(readSettings({ PORT: ' ', DATABASE_URL: '' })).toEqual(readSettings({}))
})

test.each([
  ['PORT', 'eighty'],
  ['PORT', '70000'],
  ['DATABASE_URL', 'mysql://localhost/tovera'],
  ['PUBLIC_ORIGIN', 'tovera.example'],
  ['SMTP_URL', 'mail.example'],
  ['MAIL_FROM', 'Tovera'],
  ['TRUSTED_PROXIES', '10.0.0.5, 10.0.0.0/8'],
  ['TRUSTED_ORIGINS', 'https://tovera.example/'],
  ['AFFILIATE_HOSTS', 'https://click.example/'],
  ['SIGNING_KEY', 'too short'],
  ['INDEXNOW_KEY', 'secret'],
])('%s is refused by its name when it is "%s"', (name, value) => {
  expect(() => readSettings({ [name]: value })).toThrow(`\n  ${name}: `)
})

test('a bot check that nobody could pass is refused', () => {
  const keys = { TURNSTILE_SECRET: 'secret', TURNSTILE_SITE_KEY: 'key' }
  expect(() => readSettings({ TURNSTILE_SECRET: 'secret' })).toThrow('TURNSTILE_SITE_KEY')
  expect(() => readSettings(keys)).toThrow('PUBLIC_ORIGIN')
  expect(readSettings({ ...keys, PUBLIC_ORIGIN: 'https://tovera.example' })).toMatchObject(keys)
})

test('a mail server is told who its mails are from', () => {
  const given = { SMTP_URL: 'smtps://mail.example', MAIL_FROM: 'hello@tovera.example' }
  expect(() => readSettings({ SMTP_URL: given.SMTP_URL })).toThrow('MAIL_FROM')
  expect(readSettings(given)).toMatchObject(given)
})

test('the example file explains every setting', () => {
  // Those beginning with VITE are read by the build.
  const explained = readFileSync('.env.example', 'utf8').matchAll(/^#(?!VITE_)([A-Z_]+)=/gm)
  expect([...explained].map(([, name]) => name).sort()).toEqual(Object.keys(schema.shape).sort())
})
