import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: { tsconfigPaths: true },
  test: { include: ['{app,server,db,tests}/**/*.test.{ts,tsx}'] },
})
