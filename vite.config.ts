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
  // Named here, since a package found later reloads the page in the middle of whatever it does.
  optimizeDeps: { include: ['pixi.js', 'fflate', '@bufbuild/protobuf'] },
  server: { host: '127.0.0.1' },
  test: {
    include: ['{src,gateway,tests,assets,tools}/**/*.test.ts'],
    // Whole stretches of the game are played, also on machines that are busy.
    testTimeout: 60_000,
  },
});
