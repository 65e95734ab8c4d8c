import { defineConfig } from 'vitest/config'
import { findPostgres } from './scripts/postgres.js'

export default defineConfig({
  resolve: { tsconfigPaths: true },
  test: {
    // The first test of a file waits for its database, which takes seconds on a busy machine.
    testTimeout: 30_000,
    hookTimeout: 30_000,
    projects: [
      {
        extends: true,
        test: {
          name: 'embedded',
          include: ['{app,server,db,tests}/**/*.test.{ts,tsx}'],
          globalSetup: 'tests/prepared-database.ts',
        },
      },
      ...(findPostgres()
        ? [
            {
              extends: true as const,
              test: {
                name: 'postgres',
                include: ['{server,db}/**/*.test.ts'],
                globalSetup: 'tests/postgres-server.ts',
              },
            },
          ]
        : []),
    ],
  },
})
