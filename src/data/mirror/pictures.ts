import { emblem } from '../../art/emblem';
import { beautyPicture } from '../../art/puppet';
import type { Picture } from '../../engine';
import { ITEMTYPE_BEAUTY_SKIN_CHIP, ITEMTYPE_EQUIP, ITEMTYPE_EQUIPCHIP, type TItemCF } from '../../proto';
import { getConfigStruct, getStringValue } from '../configdata';
import { Res_Name } from '../constants';

// Apart from the names of pictures, since painters come along.

type Id = number | string;

/** The icon of an item, by its id or its configuration; null for an unknown one. */
export function getItemSpriteFrame(item: number | string | TItemCF | null): Picture | null {
  const config = item !== null && typeof item === 'object' ? item : getConfigStruct('mitemcfMap', item);
  if (!config) return null;
  const url = config.sasseturl;
  switch (config.shitemtype) {
    case ITEMTYPE_BEAUTY_SKIN_CHIP:
      return beautyPicture(Math.floor(Number(url) / 100), 'head', Number(url) % 100);
    case ITEMTYPE_EQUIP:
    case ITEMTYPE_EQUIPCHIP:
      return emblem(Res_Name.EQUIP + url);
    default:
      return emblem(Res_Name.ITEM + url);
  }
}

/** `picture` is the number of the skill's picture, not of the skill. */
export const getBeautySkillSpriteFrame = (picture: Id): Picture => emblem(`beautyskill${picture}`);

export function getEmbattleFrame(formation: number | string | { aura_id: string }): Picture {
  const id = typeof formation === 'object' ? formation.aura_id : formation;
  return emblem(`embattle${getStringValue('auraBase', id, 'icon_pic')}`);
}
