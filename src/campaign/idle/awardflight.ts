import { getItemSpriteFrame } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import {
  call,
  delay,
  fadeIn,
  fadeOut,
  moveTo,
  Node,
  type Point,
  remove,
  Sprite,
  scaleTo,
  sequence,
  together,
} from '../../engine';
import {
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  ITEMID_USER_EXP,
  type TCommAward,
} from '../../proto';
import { postEffect } from '../../shell/music';

/** From one award to the next; however many there are, all of them take off within a short while. */
const BEAT = 0.3;
const ALL = 1.8;
const FIRST = 0.01;
const GROW = 0.2;
const WAY = 0.5;
const ROWS = [-160, -240];

/** Where an award rises: the four of every collection have places of their own, others stand in rows of five. */
const places: Readonly<Record<number, number>> = {
  [ITEMID_USER_EXP]: -150,
  [ITEMID_SHELL_MONEY]: -150,
  [ITEMID_MONEY]: -70,
  [ITEMID_GENERAL_EXP_STUFF]: 10,
  [ITEMID_LVL_EXP_EQUIPMENT]: 90,
};
const riseOf = (id: number, i: number): Point =>
  id in places ? { x: places[id], y: ROWS[0] } : { x: -150 + (i % 5) * 80, y: ROWS[i > 4 ? 1 : 0] };

/** Awards fly, one after the other, to where the screen counts them; each of those places swells as it receives. */
export function flyAwards(
  over: Node,
  awards: readonly Pick<TCommAward, 'iawardid'>[],
  goalOf: (id: number) => Node,
  placeOf: (id: number, i: number) => Point = riseOf,
): void {
  const beat = Math.min(BEAT, ALL / awards.length);
  for (const [i, { iawardid: id }] of awards.entries()) {
    const goal = goalOf(id);
    const to = over.toNode(goal.toWorld({ x: 0, y: 0 }));
    const from = placeOf(id, i);
    const icon = new Node('award').setPosition(from.x, from.y).setSize(104, 104);
    icon.addComponent(Sprite).picture = getItemSpriteFrame(id);
    icon.opacity = 0;
    icon.scale = 0.6;
    over.addChild(icon);
    icon.runAction(
      sequence(
        delay(FIRST + beat * i),
        together(scaleTo(GROW, 0.8, 0.8, 'backOut'), fadeIn(GROW)),
        call(() => postEffect(GXMusic.GetAward)),
        moveTo(WAY, to.x, to.y, 'sineIn'),
        together(scaleTo(GROW, 0.01), fadeOut(GROW)),
        remove(),
      ),
    );
    goal.runAction(sequence(delay(FIRST + beat * i + 0.8), scaleTo(GROW, 1.2), scaleTo(GROW, 1)));
  }
}
