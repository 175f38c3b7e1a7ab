import { getCommConf } from '../../data/configdata';
import { getPveChapterInfo, getPveCurrentLevelData } from '../../data/datamanager';
import { create, PVE_NORMAL, type TCommAward, TCommAwardSchema } from '../../proto';

/** A chest of a land, which opens once the player has won so many stars there. */
export interface StarBox {
  /** Its place among the land's chests. */
  readonly boxId: number;
  readonly isReached: boolean;
  readonly award: TCommAward;
}

/** The first chest of a land that hasn't been emptied. */
export function nextStarBox(chapter: number): StarBox | undefined {
  const { istar = 0, mstarboxflag = {} } = getPveChapterInfo(PVE_NORMAL, chapter) ?? {};
  const boxes = getCommConf('pve_star_boxes').split('|').filter(Boolean);
  const boxId = boxes.findIndex((box) => !(Number.parseInt(box, 10) in mstarboxflag));
  if (boxId < 0) return undefined;
  const [stars, iawardid, iawardnums] = boxes[boxId].split(':').map(Number);
  return { boxId, isReached: istar >= stars, award: create(TCommAwardSchema, { iawardid, iawardnums }) };
}

/** The first land with a chest to empty; 0 for none. */
export const landOfFullBox = (): number =>
  1 + Array.from({ length: getPveCurrentLevelData().chapter }, (_, i) => nextStarBox(i + 1)).findIndex((box) => box?.isReached);
export const hasFullStarBox = (): boolean => landOfFullBox() > 0;
