// Runs a tool that is written like the game itself: node tools/run.mjs shot loading
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { openServer } from './server.mjs';

const [tool, ...args] = process.argv.slice(2);
if (!tool) {
  // A tool is known by a default export that names `ViteDevServer` on the same line.
  const isTool = (file) => /^export default .*ViteDevServer/m.test(readFileSync(join(import.meta.dirname, file), 'utf8'));
  console.log(
    readdirSync(import.meta.dirname)
      .filter(isTool)
      .join('\n')
      .replaceAll('.ts', ''),
  );
  process.exit();
}
const server = await openServer();
try {
  // Vite translates the tool's TypeScript and resolves its imports.
  const { default: run } = await server.ssrLoadModule(`/tools/${tool}.ts`);
  await run(server, args);
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  // Only sets the code: `process.exit()` here would skip closing the server, which also removes
  // its cache folder.
  process.exitCode = 1;
} finally {
  await server.close();
}
