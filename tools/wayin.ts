import type { Plugin } from 'vite';

/** What the game asks for one after the other until the log-in stands. */
const STEPS =
  /assets\/(scenes\/(Preload|Logo|Login)Scene\.ts|csv\/(string|errorCodeString)\.csv\?raw)$|src\/render\/painters\.ts$/;

/** Has the page name the scripts of the way to the log-in, so that they all come at once. */
export const wayIn = (): Plugin => ({
  name: 'way-in',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle = {} }) {
      const scripts = new Set<string>();
      const add = (name: string) => {
        const script = bundle[name];
        if (script?.type !== 'chunk' || scripts.has(name)) return;
        scripts.add(name);
        script.imports.forEach(add);
      };
      // A scene that lies in a group is asked for by a small script of its own.
      for (const file of Object.values(bundle))
        if (file.type === 'chunk' && [file.facadeModuleId ?? '', ...Object.keys(file.modules)].some((id) => STEPS.test(id)))
          add(file.fileName);
      return [...scripts]
        .filter((name) => !html.includes(name))
        .map((name) => ({
          tag: 'link',
          attrs: { rel: 'modulepreload', crossorigin: true, href: `./${name}` },
          injectTo: 'head',
        }));
    },
  },
});
