import { gzipSync } from 'node:zlib';
import { build } from 'vite';
import { expect, test, vi } from 'vitest';

const FIRST_SCENES = /assets\/scenes\/(Preload|Logo|Login)Scene\.ts$/;

/** Too much? `import` what only some players need when they need it, and see who began to use it here. */
test('the log-in scene stands with less than 300 kB of script, and the city with few letters', async () => {
  // Under the name that vitest gives it, the build takes in the workshop.
  vi.stubEnv('NODE_ENV', 'production');
  const built = await build({ logLevel: 'error', build: { write: false } });
  const output = 'output' in built ? built.output : [];
  const scripts = new Map(output.flatMap((file) => (file.type === 'chunk' ? [[file.fileName, file]] : [])));
  const loaded = new Map<string, number>();
  const load = (name: string) => {
    const script = scripts.get(name);
    if (!script || loaded.has(name)) return;
    loaded.set(name, gzipSync(script.code).length);
    script.imports.forEach(load);
  };
  for (const { fileName, isEntry, facadeModuleId } of scripts.values())
    if (isEntry || FIRST_SCENES.test(facadeModuleId ?? '')) load(fileName);
  expect(loaded.size).toBeGreaterThan(4);
  expect([...loaded.values()].reduce((sum, size) => sum + size)).toBeLessThan(300_000);

  // Scripts that need each other start in the wrong order: see the groups in vite.config.ts.
  const needs = (name: string, all = new Set<string>()): Set<string> => {
    for (const next of scripts.get(name)?.imports ?? []) if (!all.has(next)) needs(next, all.add(next));
    return all;
  };
  expect([...scripts.keys()].filter((name) => needs(name).has(name))).toEqual([]);

  // The page runs one script by itself. By its name public/update.js knows a newer build; and before it has filled in what older
  // browsers lack, nothing of the log-in may run.
  const page = output.find(({ fileName }) => fileName === 'index.html');
  const html = String(page?.type === 'asset' && page.source);
  const [own, ...others] = html.matchAll(/type="module"[^>]*src="\.\/(.*?)"/g);
  const early = [own[1], ...needs(own[1])].flatMap((name) => Object.keys(scripts.get(name)!.modules));
  expect(others).toEqual([]);
  expect(early.filter((file) => /src\/(shell|login)\//.test(file))).toEqual([]);

  // It asks for the first scenes at once: one after the other, each would cost a poor line its latency.
  const scenes = [...scripts.values()].filter(({ facadeModuleId }) => FIRST_SCENES.test(facadeModuleId ?? ''));
  expect(scenes.map(({ fileName }) => html.includes(fileName))).toEqual([true, true, true]);

  // The letters of the way into the city have files of their own.
  const fonts = output.flatMap((file) =>
    file.type === 'asset' && /opening.*woff2/.test(file.fileName) ? [file.source.length] : [],
  );
  const letters = fonts.reduce((sum, size) => sum + size, 0);
  expect(letters).toBeGreaterThan(150_000);
  expect(letters).toBeLessThan(350_000);
});
