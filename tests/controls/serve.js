import tailwindcss from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import { build, preview } from 'vite'

/** Builds the page of controls and serves it; the address is printed. */
const config = {
  configFile: false,
  root: import.meta.dirname,
  resolve: { tsconfigPaths: true },
  plugins: [tailwindcss(), react()],
  build: { outDir: '../../test-results/controls', emptyOutDir: true },
  preview: { port: Number(process.env.PORT ?? 0) },
  logLevel: 'warn',
}
await build(config)
const server = await preview(config)
console.log(server.resolvedUrls?.local[0])
