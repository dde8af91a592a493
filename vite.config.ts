import { readdir, readFile, rm, stat, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'
import tailwind from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import { type Plugin, runnerImport } from 'vite'
import { defineConfig } from 'vitest/config'

const resolve = { tsconfigPaths: true }

/** What each start needs next, as one file: the module objects, the home tab's page, and the stand-in for the native host. */
const second = {
  name: 'second',
  test: /[\\/](host[\\/]\w+|setupModules|HomePage|QVHomePage|QVHomeMarketRankingList)\.tsx?$/,
}

/**
 * It throws an error while it loads. A browser that is watched, as by a measurement, then parses the whole file around it
 * once more: here that is a small one.
 */
const gesture = { name: 'gesture', test: /[\\/]node_modules[\\/]@use-gesture[\\/]/ }

/** What opens the pages of all features: with it there, a tap brings its page at once, and never over a later one. */
const ways = {
  name: 'ways',
  test: /[\\/](openPages|contactPages|lockPages|openHistoryPage|openMoving)\.tsx?$/,
  includeDependenciesRecursively: false,
}

/** The trading pages of the contracts, which would else come in dozens of small files. */
const contracts = {
  name: 'contracts',
  test: /qv_futures[\\/](pages[\\/](trade|competition)|(actions|stores)[\\/](pickers|\w+Markets|contractFeeds|diffPrices)|model[\\/](?!marketRows|constant|areas)\w+|calls[\\/](Futures(?!Config)|DiffContract)\w+)[\\/.]/,
  includeDependenciesRecursively: false,
}

/** The same for spot trading and the chart: 25 small files, most below 1 kB, cost a slow line three seconds. */
const trading = {
  name: 'trading',
  test: /qv_transaction[\\/](pages[\\/]trade|actions|model|calls|widgets|stores|assets)[\\/]/,
  includeDependenciesRecursively: false,
}

/** What many pages share, each less than a kB: a page on a slow line would wait for twenty of them. */
const widgets = {
  name: 'widgets',
  test: /[\\/]src[\\/](shared|core|platform)[\\/]|[\\/]node_modules[\\/]@base-ui[\\/]/,
  minShareCount: 8,
  maxModuleSize: 12_000,
  includeDependenciesRecursively: false,
}

/** Each icon would else be a file of its own, and a page waits longer for ten such files than for all in one. */
const icons = { name: 'icons', test: /[\\/]node_modules[\\/]lucide-react[\\/]/ }

/** Writes into index.html what is seen before any script has run, and which script it needs after the first. */
const firstPaint: Plugin = {
  name: 'first-paint',
  transformIndexHtml: {
    order: 'post',
    async handler(page, { path, bundle = {} }) {
      if (path !== '/index.html') return
      const file = './src/app/qv_super_project/home/firstPaint.tsx'
      const { module } = await runnerImport<Record<'colours' | 'home', string>>(file, { configFile: false, resolve })
      // Those that it is drawn with.
      const fonts = Object.keys(bundle).flatMap((name) => (/lato-[45]00/.test(name) ? [`/${name}`] : []))
      const html = page
        .replace('<!-- The colours of both appearances -->', () => module.colours)
        .replace('<!-- The home screen in each language -->', () => module.home)
        .replace('const fonts = []', () => `const fonts = ${JSON.stringify(fonts)}`)
        // The styles come first: that screen needs nothing else.
        .replace('type="module" crossorigin', '$& fetchpriority="low"')
      const next = Object.values(bundle).filter(({ name }) => name === second.name || name === gesture.name)
      const attrs = { rel: 'modulepreload', crossorigin: true, fetchpriority: 'low' }
      const scripts = next.map(({ fileName }) => ({ tag: 'link', attrs: { ...attrs, href: `/${fileName}` } }))
      return { html, tags: scripts }
    },
  },
}

/**
 * What a page needs is loaded ahead into the browser's store, not as modules: an iPhone would answer each later import with
 * one that has failed.
 */
const loadAhead: Plugin = {
  name: 'load-ahead',
  apply: 'build',
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler(code) {
      const link = 'const link = document.createElement("link");'
      if (!code.includes(link)) this.error('Vite loads ahead in another way now')
      return code.replace(
        link,
        `if (!isCss) return void fetch(dep.href, { priority: "high" }).catch(() => {}); ${link}`,
      )
    },
  },
}

/** Writes beside each file its smaller form, which servers send in its place. */
const compressed: Plugin = {
  name: 'compressed',
  apply: 'build',
  async writeBundle({ dir = '' }, bundle) {
    const names = Object.keys(bundle).filter((name) => /\.(js|css|html|wasm)$/.test(name))
    const write = async (file: string) => writeFile(`${file}.br`, await promisify(brotliCompress)(await readFile(file)))
    await Promise.all(names.map((name) => write(join(dir, name))))
  },
}

/** Clients that are open ask for the files of their own build: the last one stays, and all of the last hour. */
const earlier: Plugin = {
  name: 'earlier',
  apply: 'build',
  async generateBundle({ dir = '' }, bundle) {
    const page = join(dir, 'index.html')
    const first = Object.values(bundle).find((file) => file.type === 'chunk' && file.isEntry)?.fileName ?? ''
    // The same build once more, as at another start of the server, has the same one before it.
    if ((await readFile(page, 'utf8').catch(() => '')).includes(first)) return
    const writtenAt = async (file: string) => (await stat(file)).mtimeMs
    const lastBuild = await writtenAt(page).catch(() => 0)
    const oldest = Math.min(lastBuild - 60_000, Date.now() - 60 * 60_000)
    for (const name of await readdir(join(dir, 'assets')).catch(() => [])) {
      const file = join(dir, 'assets', name)
      if ((await writtenAt(file)) < oldest) await rm(file)
    }
  },
}

export default defineConfig({
  plugins: [react(), tailwind(), firstPaint, loadAhead, earlier, compressed],
  resolve,
  worker: { format: 'es' },
  // Several people may run and build the client at once, each with a port and a folder of their own.
  cacheDir: `node_modules/.vite/${process.env.PORT ?? ''}`,
  build: {
    outDir: process.env.DIST ?? 'dist',
    // `earlier` does it.
    emptyOutDir: false,
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            { name: 'first', tags: ['$initial'], priority: 1 },
            gesture,
            second,
            ways,
            contracts,
            trading,
            icons,
            widgets,
          ],
        },
      },
    },
  },
  test: { include: ['{src,host,exchange}/**/*.test.{ts,tsx}'], pool: 'threads', testTimeout: 20_000 },
})
