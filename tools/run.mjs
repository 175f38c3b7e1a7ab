// Runs a tool that is written like the game itself: node tools/run.mjs shot loading
import { openServer } from './server.mjs';

const [tool, ...args] = process.argv.slice(2);
const server = await openServer();
try {
  const { default: run } = await server.ssrLoadModule(`/tools/${tool}.ts`);
  await run(server, args);
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
} finally {
  await server.close();
}
