import { floatingNumber } from '../../../src/battle/widgets/looks';

/** What a cure has given. */
export default () => floatingNumber('hpgreen', { size: 44, fill: ['#F2FFE4', '#4FB070'], edge: '#0E3426', laneOffset: 62 });
