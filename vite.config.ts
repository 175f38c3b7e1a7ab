import { readdirSync, readFileSync } from 'node:fs';
import { defineConfig } from 'vitest/config';
import { fonts } from './tools/fonts.ts';
import { gateway } from './tools/gateway.ts';
import { beginnings, groups } from './tools/groups.ts';
import { wayIn } from './tools/wayin.ts';

/**
 * A test that puts something else in a module's place needs the modules for itself; so does one that begins with this
 * line, because what it tests remembers for as long as the game runs.
 */
const ALONE = '// Has the modules for itself.';
const mocking = ['src', 'gateway', 'assets', 'tools']
  .flatMap((folder) => readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((file) => `${folder}/${file}`))
  .map((file) => file.replaceAll('\\', '/'))
  .filter((file) => file.endsWith('.test.ts') && [ALONE, 'vi.mock('].some((mark) => readFileSync(file, 'utf8').includes(mark)));

export default defineConfig({
  plugins: [gateway(), fonts(), wayIn()],
  // The built game may lie in any folder of a server.
  base: './',
  build: {
    license: { fileName: 'licenses.md' },
    // That Safari knows no static blocks, which classes with static fields become. What else it lacks is in src/browser/older.ts.
    target: ['es2022', 'safari15.4'],
    assetsInlineLimit: 0,
    chunkSizeWarningLimit: 4000,
    // Panels share nearly all they need with the scene they appear in: listing it for each would swell the first script.
    modulePreload: {
      resolveDependencies: (file, needed, { hostType }) =>
        hostType === 'html' || /(Scene|introfilm|way|city|fight)-[^/]+$/.test(file) ? needed : [],
    },
    rolldownOptions: {
      input: beginnings,
      // Looks are loaded both ways: by what always shows them, and by name.
      checks: { ineffectiveDynamicImport: false },
      // The protocol has a thousand constants: each goes where it is used, and not into the first script.
      optimization: { inlineConst: { mode: 'all', pass: 2 } },
      // These folders only define things: a file is left out of a script that uses nothing of it.
      treeshake: { moduleSideEffects: [{ test: /\/src\/(art|data|engine|kit|net|proto)\//, sideEffects: false }] },
      output: {
        keepNames: true,
        codeSplitting: { groups },
        chunkFileNames: ({ facadeModuleId }) =>
          `assets/${facadeModuleId?.includes('/assets/prefabs/') ? 'looks/' : ''}[name]-[hash].js`,
      },
    },
  },
  // Named here, since a package found later reloads the page in the middle of whatever it does.
  optimizeDeps: { include: ['pixi.js', 'pixi.js/filters', 'pixi.js/unsafe-eval', 'fflate', 'uqr', '@bufbuild/protobuf'] },
  server: { host: '127.0.0.1' },
  test: {
    // Whoever fails says why; the others keep quiet.
    silent: 'passed-only',
    // Whole stretches of the game are played, also on machines that are busy.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    projects: [
      {
        extends: true,
        test: {
          name: 'parts',
          include: ['{src,gateway,assets,tools}/**/*.test.ts'],
          exclude: mocking,
          // Loading the game takes longer than playing it, so the files of a worker share one.
          isolate: false,
          setupFiles: ['tests/faults.ts', 'tests/clean.ts'],
        },
      },
      // What plays the whole game, some of it in a browser: several minutes on a machine that others use, too.
      {
        extends: true,
        test: {
          name: 'whole',
          include: ['tests/**/*.test.ts', ...mocking],
          setupFiles: 'tests/faults.ts',
          testTimeout: 300_000,
          hookTimeout: 300_000,
        },
      },
    ],
  },
});
