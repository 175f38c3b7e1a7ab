import { barPicture } from '../../../src/art/kit';
import { image, valueBar } from '../../../src/kit';

const WIDTH = 96;

/** Keepsakes gathered, of those it takes: green when there are enough. */
export default () => {
  const root = image(barPicture('jade', 'groove', WIDTH, 18), { name: 'itemprogressbg', width: WIDTH, height: 18 });
  for (const [name, kind] of [
    ['okprogressbar', 'jade'],
    ['lackprogressbar', 'gold'],
  ] as const) {
    const bar = valueBar(kind, { width: WIDTH, height: 18, text: true });
    bar.node.name = name;
    root.node.addChild(bar.node);
  }
  return root.node;
};
