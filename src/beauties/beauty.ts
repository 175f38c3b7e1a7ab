import { livingfigure } from '../common/livingfigure';
import { getBeautySkinAllCfg, getNumberValue } from '../data/configdata';
import { petType, SPINE_TYPE } from '../data/constants';
import { getBeautyDb, getBeautyPicUrl, hasSkeleton } from '../data/datamanager';
import { GXMusic } from '../data/gxmusic';
import { postCustomEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import type { FigureData, Node } from '../engine';
import { postEffect } from '../shell/music';
import { resmanager } from '../shell/resmanager';

const DEFAULT_DRESS = '01';

/** A beauty in full height. */
export class beauty extends livingfigure {
  /** Lies over the figure while taps are wanted. */
  btn!: Node;
  beautyid = 0;
  private skinname = DEFAULT_DRESS;

  /** With `shown` she comes in this dress, whether it is hers or not. */
  setData(beautyId: number | string, shown = ''): void {
    const id = Number(beautyId);
    this.beautyid = id;
    this.bspine = hasSkeleton('beautybase', id);
    this.dataloaded = false;
    this.setBtnTouchEnable(false);
    resmanager.loadSpineAsyn(SPINE_TYPE.BEAUTY, getBeautyPicUrl(id, petType.petBody), (data) => {
      if (!this.isValid) return console.debug('loadSpineAsyn,beauty.node had destroy');
      // Another beauty may have been asked for since.
      if (this.beautyid === id) this.dress(data, shown);
    });
  }

  private dress(data: FigureData, shown: string): void {
    if (shown) return this.enter(data, () => this.setSkin(shown));
    const own = getNumberValue('beautybase', this.beautyid, 'skin_url');
    this.enter(data, () => this.setSkin(own === 1 || own === 2 ? `skin${own}` : this.skinname, false, true));
  }

  /** Changes the dress, or only notes it for her arrival. `owned` lets her wear no more than the player has. */
  setSkin(name: string, defer = false, owned = false): void {
    if (!name) return;
    this.skinname = owned ? this.allowed(name) : name;
    if (!defer && this.dataloaded) this.ctrl.setSkin(this.skinname);
  }
  /** The dress itself when it is hers, else the one that the player put on her. */
  private allowed(name: string): string {
    if (!this.beautyid || name === DEFAULT_DRESS) return name;
    const record = getBeautyDb(this.beautyid);
    let worn = DEFAULT_DRESS;
    for (const { skin_url, skin_id } of record ? getBeautySkinAllCfg(this.beautyid) : []) {
      if (skin_url === name) return name;
      if (Number(skin_id) === record?.shskinid) worn = skin_url;
    }
    return worn;
  }
  getSkin(): string {
    return this.skinname;
  }

  getBeautyId(): number {
    return this.beautyid;
  }

  setBtnTouchEnable(enable: boolean): void {
    this.btn.active = enable;
  }
  onBtnClick(): void {
    postEffect(GXMusic.Tap);
    postCustomEvent(this.node, this.beautyid, userEvent.clickbeauty, true);
  }
}
