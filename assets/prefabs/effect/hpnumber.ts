import { floatingNumber } from '../../../src/battle/widgets/looks';

/** What a blow has taken. */
export default () => floatingNumber('hpnumber', { size: 46, fill: ['#FFF8D8', '#F39A2E'], edge: '#4A120A', laneOffset: -20 });
