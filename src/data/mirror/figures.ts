import type { Node } from '../../engine';
import { getNumberValue, getRowData } from '../configdata';
import { petType, Res_Name } from '../constants';
import { getBasePetId } from './generals';

/** How generals and beauties are shown: names of their pictures and skeletons, and figures ready to stand on the screen. */

type Id = number | string;

const inCostume = (name: string, look?: number) => (look ? `${name}_${look}` : name);

/** Name of a general's head, or of his body, in a costume. */
export const getRolePicUrl = (id: Id, kind: number, skin?: number): string =>
  inCostume((kind === petType.petHead ? Res_Name.ROLEHEAD : Res_Name.ROLE) + getBasePetId(id), skin);

const FIRST_BEAUTY = 30_000;

/** Name of a beauty's head or of her body; the skeleton and the still picture of a body share theirs. */
export const getBeautyPicUrl = (id: Id, kind: number, _still = 0): string =>
  (kind === petType.petHead ? Res_Name.BEAUTYHEAD : Res_Name.BEAUTY) + String(Number(id) - FIRST_BEAUTY).padStart(2, '0');

/** Whom his row gives no skeleton is a still picture. Who has no row, being newer than the tables, moves like everybody else. */
export const hasSkeleton = (table: 'petbase' | 'beautybase', id: Id): boolean =>
  !getRowData(table, id) || getNumberValue(table, id, 'isspine') === 1;

/**
 * Makes the nodes of figures. The shell puts these in, as the data knows no screens; null while the looks are not loaded.
 */
export const figures = {
  createGeneral: (): Node | null => null,
  createBeauty: (): Node | null => null,
};

/** A new figure, in battle or outside. It shows nobody yet: its component takes the id. */
export const getPetCharacter = (_id: Id, _kind: number): Node | null => figures.createGeneral();
export const getBeautyCharacter = (_id: Id, _kind: number): Node | null => figures.createBeauty();
