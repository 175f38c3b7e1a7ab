import { cellShade, chosenFrame } from '../../../src/art/cells';
import { sealPicture, signMedal, togglePicture } from '../../../src/art/kit';
import { add, group, image } from '../../../src/kit';

/** All the ways in which a cell can be chosen, one at a time; the last one marks what has been taken. */
export default () =>
  group(
    { name: 'itemselecteffects' },
    image(chosenFrame('blue'), { name: 'blueSquare', active: false }),
    image(chosenFrame('gold'), { name: 'clickeff', active: false }),
    image(togglePicture(true), { name: 'iconCheckBox', x: 36, y: 36, active: false }),
    add(image(cellShade(0.5), { name: 'selectstatusnode', active: false }), image(signMedal('check', 48))),
    add(image(cellShade(0.5), { name: 'selectstatusnode2', active: false }), image(sealPicture('领', 54), { angle: 8 })),
  );
