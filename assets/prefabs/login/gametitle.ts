import { burningTitle } from '../../../src/shell/looks';

export default () => burningTitle(96, { name: 'gametitle', width: 320, height: 200 });
