/*
 * Decides when the buttons and tabs around the generals earn a dot, by mapping node names to
 * questions that take no arguments. Questions about the general on show go through a wrapper that
 * finds the current scene at the moment of asking, and a narrower one that also demands a general
 * the player owns. The other questions leave the scene aside.
 */
import { getCommConfInt } from '../data/configdata';
import { ATTR_CATEGORY_OTHER } from '../data/constants';
import { getCurrentLv, IsGeneralCollectedGetAward } from '../data/datamanager';
import {
  ATTR_CATEGORY_FIRE,
  ATTR_CATEGORY_WATER,
  ATTR_CATEGORY_WOOD,
  COMMCONF_MAKE_KEEP_SAKE_OPEN_LV,
  LINEUP_GENERAL_TEAM_PVE,
} from '../proto';
import type { DotRules } from '../shell/dots';
import { getCurrentSceneScript } from '../shell/navigation';
import { canCallAnybody, canEquip, canTakeBeauty, canTrain, collectionWaits, lineWaits } from './dues';
import type { petmainscene } from './scene/petmainscene';

/** Rules about the general who stands on the stage. */
const onStage = (isDue: (scene: petmainscene) => boolean) => () => {
  const scene = getCurrentSceneScript();
  // The component is looked for before the cast, because another scene lacks fields such as
  // ownGeneral. There, and with no scene at all, the answer is false.
  return scene?.node.getComponent('petmainscene') ? isDue(scene as petmainscene) : false;
};
const own = (isDue: (insId: number) => boolean) =>
  onStage(({ ownGeneral }) => ownGeneral !== null && isDue(ownGeneral.igeneralinsid));
/** Somebody of the collection whose award hasn't been taken. */
const newlyCollected = onStage(
  ({ curIsExample, curpetuid, collectPetShape }) => curIsExample && !IsGeneralCollectedGetAward(10 * curpetuid + collectPetShape),
);

export const dots: DotRules = {
  'uinode/trainbtn': own(canTrain),
  'uinode/equipbtn': own(canEquip),
  beautyiconbtn: own(canTakeBeauty),
  btnkeepsake: () => getCurrentLv() >= getCommConfInt(COMMCONF_MAKE_KEEP_SAKE_OPEN_LV) && canCallAnybody(),
  petpiecebtn: () => collectionWaits(),
  moreinfobtn: newlyCollected,
  'abilitypanel/detailtab0': newlyCollected,
  'petlistui/collected1': () => collectionWaits(ATTR_CATEGORY_FIRE),
  'petlistui/collected2': () => collectionWaits(ATTR_CATEGORY_WOOD),
  'petlistui/collected3': () => collectionWaits(ATTR_CATEGORY_WATER),
  'petlistui/collected4': () => collectionWaits(ATTR_CATEGORY_OTHER),
  btnPet: () => lineWaits(LINEUP_GENERAL_TEAM_PVE),
};
