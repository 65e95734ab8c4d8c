import { defineConfig } from 'vitest/config'
import { findPostgres } from './scripts/postgres.js'
import { threads } from './scripts/threads.js'

const common = {
  plugins: [threads],
  resolve: { tsconfigPaths: true },
  test: {
    // A busy machine is slow, not wrong. A test that takes five minutes is stuck.
    testTimeout: 300_000,
    hookTimeout: 300_000,
  },
}
// These pass a worker's database and modules on to the next file, which saves most of their time. So they can't
// replace modules.
const ofTheServer = { ...common.test, include: ['{server,db}/**/*.test.ts'], isolate: false }

// Only a process of its own can change the time zone, and tells how much its own work was. The others share one, which
// starts them sooner.
const inOwnProcess = [
  'app/account/{international-pilot,notifications/reminders}/*.test.ts',
  'app/core/calendar/calendar.test.ts',
  'app/birthdays/wrap-up/split-received-gifts.test.ts',
  'app/capture/{long-runs,shared-text/shared-text}.test.ts',
  'app/planning/receipts/receipt-text.test.ts',
  'app/products/pages/product-on-page.test.ts',
]

export default defineConfig({
  ...common,
  test: {
    globalSetup: 'tests/prepared-database.ts',
    projects: [
      {
        ...common,
        test: {
          ...common.test,
          name: 'app',
          pool: 'threads',
          include: ['app/**/*.test.{ts,tsx}'],
          exclude: inOwnProcess,
        },
      },
      { ...common, test: { ...common.test, name: 'own process', include: inOwnProcess } },
      { ...common, test: { ...ofTheServer, name: 'embedded' } },
      ...(findPostgres()
        ? [
            {
              ...common,
              test: {
                ...ofTheServer,
                name: 'postgres',
                globalSetup: 'tests/postgres-server.ts',
                // They ask no database.
                exclude: ['server/{mail,outside,pictures}/**'],
              },
            },
          ]
        : []),
    ],
  },
})
