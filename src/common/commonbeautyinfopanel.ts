import type { beauty } from '../beauties/beauty';
import { petType } from '../data/constants';
import { getBeautyCharacter, getBeautyName, getBeautyNatureInt, getItemColor } from '../data/datamanager';
import type { Label, Node, Picture, Sprite } from '../engine';
import type { TBeautyDb } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { resmanager } from '../shell/resmanager';
import type { Taps } from '../shell/taps';
import type { commonbeautyinfotemplate } from './commonbeautyinfotemplate';

/** A beauty whom the player may not have met: she stands in the land where she lives, beside her all there is to know. */
export class commonbeautyinfopanel extends panelbase {
  land!: Sprite;
  beautypos!: Node;
  namelab!: Label;
  natureicon!: Sprite;
  template!: commonbeautyinfotemplate;
  make!: { land: (beauty: number) => Picture };

  /** Somebody's beauty by her record, or anybody by her id. */
  override show(father: PanelOwner | null, who: number | TBeautyDb = 0): void {
    super.show(father, true, true);
    const record = typeof who === 'object' ? who : null;
    const id = record?.iid ?? Number(who);
    this.template.showPanel(id, record);
    this.land.picture = this.make.land(id);
    this.showFigure(id);
    this.namelab.text = getBeautyName(id);
    this.namelab.node.color = getItemColor(id);
    this.natureicon.picture = resmanager.picture('smallicon', `beautynature${getBeautyNatureInt(id)}`);
  }
  private showFigure(id: number): void {
    this.beautypos.destroyAllChildren();
    const figure = getBeautyCharacter(id, petType.petBody);
    if (!figure) return;
    this.beautypos.addChild(figure);
    figure.getComponent<beauty>('beauty')?.setData(id);
  }

  protected override readonly taps: Taps = {
    backbtn: () => this.hide(),
  };
}
