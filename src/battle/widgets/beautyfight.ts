/*
 * Loads a beauty's spine and keeps her skin in step with it. `setData` stores who she is and
 * starts the load unless the body is kept; the callback enters the skeleton and then applies a
 * skin. A skin chosen before that is only remembered, since `dataloaded` holds it back.
 */
import { getNumberValue } from '../../data/configdata';
import { petType, SPINE_TYPE } from '../../data/constants';
import { getBeautyPicUrl, hasSkeleton } from '../../data/datamanager';
import type { Node } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import { spinectrl } from '../../shell/widgets/spinectrl';
import { AT_REST, angerkeeper } from './anger';

/** A beauty behind her general: she sings in the dusk, and her anger grows until it is her turn. */
export class beautyfight extends angerkeeper {
  private bspine = true;
  private skinname = '01';
  private dataloaded = false;

  protected get lamp(): Node {
    return this.node;
  }
  private get ctrl(): spinectrl {
    return this.getComponent(spinectrl)!;
  }

  setData(beautyId: number, anger = 0, keepBody = false): void {
    this.beautyid = beautyId;
    this.bspine = hasSkeleton('beautybase', beautyId);
    this.angry = anger;
    this.node.color = AT_REST;
    if (keepBody) return;
    this.dataloaded = false;
    this.refreshSpine();
  }
  refreshSpine(): void {
    const id = this.beautyid;
    resmanager.loadSpineAsyn(SPINE_TYPE.BEAUTY, getBeautyPicUrl(id, petType.petBody), (data) => {
      if (!this.isValid) return console.debug('loadSpineAsyn,beautyfight.node had destroy');
      // Another beauty may have been set while this one was loading; the late answer must not
      // replace her.
      if (this.beautyid !== id) return;
      this.ctrl.enter(data, this.bspine);
      this.dataloaded = true;
      const own = getNumberValue('beautybase', id, 'skin_url');
      // A configured 1 gives `skin1`; with values other than 1 and 2 the remembered skin stays.
      this.setSkin(own === 1 || own === 2 ? `skin${own}` : this.skinname);
    });
  }

  setSkin(name: string): void {
    if (!name) return;
    this.skinname = name;
    if (this.dataloaded) this.ctrl.setSkin(name);
  }
  getSkin(): string {
    return this.skinname;
  }
  /**
   * Bypasses the memory, so `getSkin` still returns the earlier name.
   */
  setAni(skin: string): void {
    this.ctrl.setSkin(skin);
  }
  isSpine(): boolean {
    return this.bspine;
  }
}
