import { burningTitle } from '../../../src/kit/gametitle';

export default () => burningTitle(96, { name: 'gametitle', width: 320, height: 200 });
