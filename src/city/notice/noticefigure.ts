import { petType } from '../../data/constants';
import { getPetCharacter } from '../../data/datamanager';
import { dateToString } from '../../data/times';
import type { Node } from '../../engine';
import type { pet } from '../../generals/pet';
import { commonprefabmanager } from '../../shell/commonprefabmanager';

/** Ids in this range stand for the general whose id is that much lower. */
const SHIFTED = { from: 8_000_000, below: 9_000_000, by: 6_000_000 };

/** A general in full height on a poster, his name above him. `facing` -1 turns him to the left. */
export function placeGeneral(slot: Node, written: number, nameHeight: number, facing = 1): void {
  const id = written > SHIFTED.from && written < SHIFTED.below ? written - SHIFTED.by : written;
  slot.destroyAllChildren();
  const figure = getPetCharacter(id, petType.petBody);
  if (!figure) return;
  slot.addChild(figure);
  figure.scaleX = facing;
  figure.getComponent<pet>('pet')?.initHero(id, true);
  const name = commonprefabmanager.createGeneralNameLabel(slot, 0, nameHeight);
  name?.setGeneralData(id);
  name?.isShowDissolution(false);
}

const minute = (time: number): string => dateToString(time, false, false, false, true);

/** "2026-02-17 04:00~2026-03-01 04:00" */
export const periodText = (begin: number, end: number): string => `${minute(begin)}~${minute(end)}`;
