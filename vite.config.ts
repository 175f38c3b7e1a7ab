import { defineConfig } from 'vitest/config';
import { smallFonts } from './tools/fonts.ts';
import { gateway } from './tools/gateway.ts';

export default defineConfig({
  plugins: [gateway(), smallFonts()],
  build: {
    target: 'es2022',
    assetsInlineLimit: 0,
    chunkSizeWarningLimit: 4000,
    rolldownOptions: { output: { keepNames: true } },
  },
  server: { host: '127.0.0.1' },
  test: { include: ['{src,gateway,tests,assets,tools}/**/*.test.ts'] },
});
