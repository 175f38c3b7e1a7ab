import { criticalTag } from '../../../src/art/fight';
import { floatingNumber } from '../../../src/battle/widgets/looks';
import { image } from '../../../src/kit';

/** What a blow has taken that hit where it hurts. */
export default () =>
  floatingNumber(
    'hpcrit',
    { size: 60, fill: ['#FFF8D8', '#F6922E'], edge: '#C4200F', laneOffset: -20 },
    image(criticalTag(), { name: 'tag', x: -56, y: 40, angle: 6 }),
  );
