import { beautyPicture } from '../../art/puppet';
import { getStringValue, getTips } from '../../data/configdata';
import { getBeautyName, getItemColor } from '../../data/datamanager';
import type { Button, ClickEvent, Label, Sprite } from '../../engine';
import { showScene } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { beautydestinytemplateitem } from './beautydestinytemplateitem';
import { showFates } from './fates';
import type { heldskills } from './heldskills';

/** A card about a beauty, known or not: who she is, whom she trusts, what she can do, and the way to her door. */
export class beautyintroducepanel extends panelbase {
  override bHideClickOut = true;
  portrait!: Sprite;
  namelab!: Label;
  lblIntroduce!: Label;
  nodeDestinyAssassin!: beautydestinytemplateitem[];
  nodeBeautySkill!: heldskills;
  gobtn!: Button;
  private beauty = 0;

  override show(father: PanelOwner | null, beauty: number, owned = false): void {
    super.show(father);
    this.beauty = beauty;
    this.portrait.picture = beautyPicture(beauty, 'half');
    this.portrait.node.color = owned ? '#ffffff' : '#9a8a7a';
    this.namelab.text = getBeautyName(beauty);
    this.namelab.node.color = getItemColor(beauty);
    this.lblIntroduce.text = getStringValue('beautybase', beauty, 'beauty_desc');
    showFates(this.nodeDestinyAssassin, beauty);
    this.nodeBeautySkill.show(beauty);
    setButtonString(this.gobtn, getTips(owned ? 'gocultivate' : 'notyetget'));
    this.gobtn.interactable = owned;
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'btnclose') this.hide(true);
    else if (event.target === this.gobtn.node) showScene('BeautyHouseScene', { type: this.beauty, fromscene: 'BeautyOwnScene' });
  }
}
