// The game and its local server in one process: npm start, or PORT=8080 npm start
import { createServer } from 'vite';

const server = await createServer({ server: { port: Number(process.env.PORT) || 5173, watch: { ignored: '**/.data/**' } } });
await server.listen();
// The world's time passes whether or not somebody plays, so the game server doesn't wait for the first player.
const { ok } = await fetch(`${server.resolvedUrls.local[0]}gateway/clientInit`, { method: 'POST' });
if (!ok) process.exit(1);
server.printUrls();
