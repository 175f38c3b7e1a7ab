/*
 * Builds the rows of two rankings for one component: leagues, or the members of a league. Both
 * kinds share the place, the second background and the score; just the middle differs, with a
 * centred league name or a head and a nickname.
 */
import { rowPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { playerHead } from '../../../src/common/cells';
import { tscorerankplayer } from '../../../src/contests/battlefield/tscorerankplayer';
import { group, image, label } from '../../../src/kit';

export const ROW = { width: 600, height: 72 };
/** The columns, also for the words above them. */
export const COLUMN = { rank: -248, name: 0, score: 220 };

/** The row of a league, or with a head that of one of its members. */
export function leaguePlace(ofMembers: boolean) {
  const text = { anchor: [0, 0.5], align: 'left', type: 'heading', size: 22 } as const;
  const silkBannerFrames = [1, 2, 3].map(silkBanner);
  const banner = image(silkBannerFrames[0], { name: 'silkBanner', x: COLUMN.rank, active: false });
  // Laid over the plain picture at opacity 90 and hidden at first, so a row can be tinted by
  // showing one node instead of swapping pictures.
  const second = image(rowPicture(true, ROW.width, ROW.height), { name: 'second', ...ROW, opacity: 90, active: false });
  const lblRank = label({ name: 'lblRank', type: 'number', size: 22, x: COLUMN.rank, width: 70 });
  const lblScore = label({ name: 'lblScore', type: 'number', size: 22, color: '#B8391C', x: COLUMN.score, width: 130 });
  // These parts serve twice, as children and as fields of the component, so a key must be the
  // field's name. A league's row gets no head or lblNick, a member's no lblLeagueName.
  const name = ofMembers
    ? { head: playerHead({ x: -118, size: 56 }), lblNick: label({ ...text, name: 'lblNick', x: -76, width: 220 }) }
    : { lblLeagueName: label({ type: 'heading', size: 22, name: 'lblLeagueName', x: COLUMN.name, width: 280 }) };
  return group(
    { name: 'tscorerankplayer', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    second,
    ...[banner, lblRank, ...Object.values(name), lblScore],
  ).with(tscorerankplayer, {
    interlaceVisibleBackground: second.node,
    silkBanner: banner,
    silkBannerFrames,
    lblRank,
    lblScore,
    ...name,
  });
}
