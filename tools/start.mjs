// The game and its local server in one process: npm start, or PORT=8080 npm start
import { createServer } from 'vite';

const server = await createServer({ server: { port: Number(process.env.PORT) || 5173 } });
await server.listen();
server.printUrls();
