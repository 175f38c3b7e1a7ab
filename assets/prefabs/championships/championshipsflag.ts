/*
 * Builds a flag with two faces in the same place, a black one for the score and a red one for the
 * ranking, each a group with cloth, caption and number. The component has to show one of them. The
 * head belongs to neither, so it stays whichever face is shown.
 */
import { flagCloth } from '../../../src/art/championships/troupes';
import { playerHead } from '../../../src/common/cells';
import { championshipsflag } from '../../../src/contests/championships/championshipsflag';
import { group, image, label } from '../../../src/kit';

export const FLAG = { width: 260, height: 84 };

export default () => {
  // Shared by both numbers, so they keep one look and place when the faces change.
  const number = { type: 'number', size: 30, color: '#FFE9B0', x: 36, y: -10, width: 140, outline: true } as const;
  const caption = { type: 'board', size: 19, x: 36, y: 19 } as const;
  const lblScore = label({ ...number, name: 'lblScore' });
  const lblRank = label({ ...number, name: 'lblRank' });
  const cloth = (red: boolean) => image(flagCloth(red, FLAG.width, FLAG.height));
  const blackflag = group({ name: 'blackflag' }, cloth(false), label({ ...caption, tip: 'score' }), lblScore);
  const redflag = group({ name: 'redflag' }, cloth(true), label({ ...caption, tip: 'ranking' }), lblRank);
  const head = playerHead({ name: 'head', size: 70, x: -78 });
  return group({ name: 'championshipsflag', ...FLAG }, blackflag, redflag, head).with(championshipsflag, {
    ...{ head, blackflag, redflag, lblScore, lblRank },
  });
};
