import { execSync } from 'node:child_process'

// The headless shell loads no page of its own for each new window.
const found = execSync('command -v chromium-headless-shell || command -v chromium || command -v google-chrome || true')

/** How tests and `npm run look` start the browser. */
export const launchOptions = {
  executablePath: process.env.CHROMIUM ?? (found.toString().trim() || undefined),
  // Or texts that fit count as cut off by a pixel or two.
  args: ['--font-render-hinting=none'],
}
