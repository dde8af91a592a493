import tailwind from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vitest/config'

export default defineConfig({
  plugins: [react(), tailwind()],
  resolve: { tsconfigPaths: true },
  worker: { format: 'es' },
  // Several people may run and build the client at once, each with a port and a folder of their own.
  cacheDir: `node_modules/.vite/${process.env.PORT ?? ''}`,
  build: { outDir: process.env.DIST ?? 'dist', emptyOutDir: true },
  test: { include: ['{src,host,exchange}/**/*.test.{ts,tsx}'] },
})
