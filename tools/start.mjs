// The game and its local server in one process: npm start, or PORT=8080 npm start
import { createServer } from 'vite';

// With --host for the whole network. PowerShell may keep the -- before it to itself, and npm then takes it for a setting.
const host = process.argv.includes('--host') || process.env.npm_config_host === 'true' || undefined;
const server = await createServer({
  server: { host, port: Number(process.env.PORT) || 5173, watch: { ignored: '**/.data/**' } },
});
await server.listen();
// The world's time passes whether or not somebody plays, so the game server doesn't wait for the first player.
const { ok } = await fetch(`${server.resolvedUrls.local[0]}gateway/clientInit`, { method: 'POST' });
if (!ok) process.exit(1);
server.printUrls();
