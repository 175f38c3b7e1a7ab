import { livingfigure } from '../common/livingfigure';
import { getNumberValue } from '../data/configdata';
import { petType, SPINE_TYPE } from '../data/constants';
import { getGeneralDb, getRolePicUrl, hasSkeleton } from '../data/datamanager';
import type { FigureData } from '../engine';
import { resmanager } from '../shell/resmanager';

/** Whom an id means, in which form or costume. */
interface Shown {
  id: number;
  /** Form of the skeleton; above 0 it wins over the general's quality. */
  form?: number;
  skin?: number;
  insId?: number;
}

/** Ids of generals may carry a form or a costume behind the general's own five digits. */
function whoIs(id: number, skin?: number): Shown {
  if (id > 200_000 && id < 300_000) return { id: Math.floor(id / 10), form: id % 10, skin };
  if (id > 2_000_000 && id < 3_000_000) return { id: Math.floor(id / 100), form: id % 100 === 5 ? 2 : 0, skin };
  if (id > 20_000_000 && id < 30_000_000) return { id: Math.floor(id / 1000), skin: id % 1000 };
  return { id, skin };
}

/** The form that a general has grown into, by the steps above the quality he was born with. */
export function formOf(id: number, quality: number): number {
  const born = getNumberValue('petbase', id, 'quality');
  const step = quality - born;
  if ((born === 4 && step >= 2) || (born === 5 && step >= 5)) return 3;
  return step >= 1 ? 2 : 1;
}

/** A general in full height. */
export class pet extends livingfigure {
  petid = 0;
  /** Seen from near: cut with all his patterns. Set it before anybody is shown. */
  isLarge = false;
  /** The owned general that is shown; 0 for anybody else's. */
  petInsID = 0;
  private mode = 0;
  private form: number | undefined;
  private isOtherOne = false;
  private starLv = 0;
  private asked = '';
  private target: unknown;
  private callback: ((figure: pet) => void) | undefined;

  /** Shows a general: by id, by id with form or costume, or one of the player's own by instance id. */
  initHero(id: number, isOtherOne = false, quality = 0, skinId?: number): void {
    this.mode = 0;
    this.petInsID = 0;
    const who = whoIs(Number(id), skinId);
    const own = getGeneralDb(who.id);
    if (own) {
      this.petInsID = who.id;
      who.id = own.iid;
      who.skin ??= own.shskinid;
    }
    this.form = who.form;
    if (!who.id) return;
    this.petid = who.id;
    this.bspine = hasSkeleton('petbase', who.id);
    this.isOtherOne = isOtherOne;
    this.starLv = quality;
    this.dataloaded = false;
    const name = getRolePicUrl(who.id, petType.petBody, who.skin) + (this.isLarge ? '/large' : '');
    this.asked = name;
    resmanager.loadSpineAsyn(SPINE_TYPE.PET, name, (data) => {
      // Somebody else, or another costume, may have been asked for since.
      if (this.isValid && this.asked === name) this.dress(data);
    });
  }
  setData(id: number, isOtherOne?: boolean, quality?: number, skinId?: number): void {
    this.initHero(id, isOtherOne, quality, skinId);
  }

  private dress(data: FigureData): void {
    this.enter(data, () => {
      if (this.mode || this.form !== undefined) this.resetSkinByMode(this.petid, this.mode || this.form!);
      else this.resetSkin(this.petInsID || this.petid, this.isOtherOne, this.starLv);
    });
  }

  // ---- looks

  /** The form that fits the general's quality: an owned one's own, another player's as given. */
  resetSkin(key: number, isOtherOne = false, quality = 0): void {
    const own = getGeneralDb(key);
    const id = own?.iid ?? key;
    const reached = isOtherOne ? quality : (own?.shqualitylvl ?? 0);
    this.resetSkinByMode(id, reached ? formOf(id, reached) : 0);
  }
  resetSkinByMode(_key: number, mode: number): void {
    this.mode = mode;
    if (this.dataloaded && this.petGotManySkin()) this.setSkin(`0${Math.min(3, Math.max(1, mode))}`);
  }
  setSkin(name: string): void {
    this.ctrl.setSkin(name);
  }
  petGotManySkin(): boolean {
    return this.ctrl.hasSkin('03');
  }

  setGray(): void {
    this.node.color = '#808080';
  }
  resetColor(): void {
    this.node.color = '#ffffff';
  }

  getPetId(): number {
    return this.petid;
  }

  // ---- taps, where the owner makes the figure a button

  setCallBack(target: unknown, callback: (figure: pet) => void): void {
    this.target = target;
    this.callback = callback;
  }
  callBack(): void {
    if (this.target) this.callback?.call(this.target, this);
  }
  onBtnClick(): void {
    this.callBack();
  }
}
