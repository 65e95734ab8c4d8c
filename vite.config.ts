import tailwindcss from '@tailwindcss/vite'
import { tanstackStart } from '@tanstack/react-start/plugin/vite'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'

export default defineConfig({
  resolve: { tsconfigPaths: true },
  plugins: [
    tailwindcss(),
    tanstackStart({
      srcDirectory: 'app',
      router: { routeFileIgnorePattern: '\\.test\\.' },
      importProtection: {
        behavior: 'error',
        client: { files: ['**/*.server.*', 'server/**'] },
      },
    }),
    react(),
  ],
})
