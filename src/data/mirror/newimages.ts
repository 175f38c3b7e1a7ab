import { getGenaralCollectList } from '../configdata';
import { WAKE_GUIDE_KEY } from '../guidekeys';
import { getLocalUserData } from '../localrecords';
import { getUserDb, setUserDb } from '../userdata';
import { getBeautyDb } from './owned';
import { getCurrentLv } from './profile';
import { getLoginDataOut } from './records';
import { sessionState } from './session';

/**
 * Red dots on pictures that a new player can wear since lately, until they have been looked at: head images (a general in
 * one of his forms, or a beauty), figures and head frames.
 */
const marks = sessionState(() => ({
  generals: new Set<number>(),
  beauties: new Set<number>(),
  headFrames: new Set<number>(),
}));

const FIRST_BEAUTY = 30000;
const LAST_BEAUTY = 40000;
const isBeauty = (image: number) => image > FIRST_BEAUTY && image < LAST_BEAUTY;

/** Whether the player has yet to get this picture. Nobody wears the faces of common people, who are in no collection. */
const isFaceImageNotOwn = (image: number): boolean =>
  isBeauty(image)
    ? !getBeautyDb(image)
    : getGenaralCollectList().includes(image) && !(image in (getLoginDataOut('mcollectgeneral') ?? {}));

/** Marks a head image that the player is just getting, or takes its mark away. */
export function gainNewFaceImage(image: number, clear = false): void {
  if (!clear && (getCurrentLv() >= WAKE_GUIDE_KEY.GUIDE_MAX_LV || getLocalUserData('userfaceguidepass') != null)) return;
  const images = getUserDb('newfaceimagemap') ?? {};
  setUserDb('newfaceimagemap', images);
  if (clear) delete images[image];
  else if (isFaceImageNotOwn(image)) {
    images[image] = true;
    if (isBeauty(image)) marks.beauties.add(image);
    else marks.generals.add(Math.floor(image / 10));
  }
}

export const isGainNewFaceImage = (image: number): boolean => getUserDb('newfaceimagemap')?.[image] === true;

export function gotNewFaceImage(): boolean {
  for (const _ in getUserDb('newfaceimagemap')) return true;
  return false;
}

/** With the heads go the figures that came with them: nobody wants to tap twenty generals to be rid of a dot. */
export function clearNewFaceImageGainData(): void {
  setUserDb('newfaceimagemap', {});
  marks.generals.clear();
  marks.beauties.clear();
}

function mark(images: Set<number>, image: number, clear: boolean): void {
  if (clear) images.delete(Number(image));
  else if (getCurrentLv() < WAKE_GUIDE_KEY.GUIDE_MAX_LV) images.add(Number(image));
}

export const gainNewGeneral = (id: number, clear = false): void => mark(marks.generals, id, clear);
export const isGainNewGeneral = (id: number): boolean => marks.generals.has(Number(id));

export const gainNewBeauty = (id: number, clear = false): void => mark(marks.beauties, id, clear);
export const isGainNewBeauty = (id: number): boolean => marks.beauties.has(Number(id));

export const gainNewHeadFrame = (id: number, clear = false): void => mark(marks.headFrames, id, clear);
export const isGainNewHeadFrame = (id: number): boolean => marks.headFrames.has(Number(id));
export const gotNewHeadFrame = (): boolean => marks.headFrames.size > 0;

/** Anything new at all: the dot on the head on the player's card. */
export const gotNewOrnament = (): boolean =>
  gotNewFaceImage() || marks.generals.size + marks.beauties.size + marks.headFrames.size > 0;
