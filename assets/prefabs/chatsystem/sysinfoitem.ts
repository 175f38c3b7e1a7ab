export { buildNews as default } from './chatitem';
