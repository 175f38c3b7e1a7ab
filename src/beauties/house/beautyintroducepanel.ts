import { beautyFigure } from '../../art/puppet';
import { MOON, ROOM, roomPicture } from '../../art/rooms';
import { COLOURS, Moment, SHADOW, shower, without } from '../../common/moment';
import { getStringValue, getTips } from '../../data/configdata';
import { getBeautyName, getItemLight } from '../../data/datamanager';
import { type Button, call, type Figure, fadeIn, type Label, moveTo, type Node, type Sprite, tintTo } from '../../engine';
import { showScene } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { beautydestinytemplateitem } from './beautydestinytemplateitem';
import { showFates } from './fates';
import type { heldskills } from './heldskills';

/** Her room is seen so much smaller than in her house. */
const FAR = 0.7;
/** From beside the window to its middle. */
const ASIDE = -130;
const [STEPS_IN, KNOWN, SMILES] = [0.3, 0.62, 1.9];
const [SLIDES, STEP] = [26, 0.12];
/** Track of her face. */
const MOOD = 1;

/** A card about a beauty, known or not: who she is, whom she trusts, what she can do, and the way to her door. */
export class beautyintroducepanel extends panelbase {
  override bHideClickOut = true;
  room!: Sprite;
  figure!: Figure;
  /** Petals for those who know her. */
  joy!: Node;
  namelab!: Label;
  lblIntroduce!: Label;
  /** Her story, her generals, her skills. */
  facts!: readonly Node[];
  nodeDestinyAssassin!: beautydestinytemplateitem[];
  nodeBeautySkill!: heldskills;
  gobtn!: Button;
  private beauty = 0;
  private moment: Moment | null = null;

  override onLoad(): void {
    super.onLoad();
    this.node.listen('touchend', () => this.moment?.finish());
  }
  override show(father: PanelOwner | null, beauty: number, owned = false): void {
    super.show(father);
    this.beauty = beauty;
    this.room.picture = roomPicture(beauty, false);
    this.room.node.setSize(ROOM.width * FAR, ROOM.height * FAR);
    this.room.node.x = (ROOM.width / 2 + ROOM.left - MOON.x) * FAR;
    this.namelab.text = getBeautyName(beauty);
    this.namelab.node.color = getItemLight(beauty);
    this.lblIntroduce.text = getStringValue('beautybase', beauty, 'beauty_desc');
    showFates(this.nodeDestinyAssassin, beauty);
    this.nodeBeautySkill.show(beauty);
    setButtonString(this.gobtn, getTips(owned ? 'gocultivate' : 'notyetget'));
    this.gobtn.interactable = owned;
    this.introduce(owned);
  }
  /** Her shadow steps to the window; who knows her sees her colours, and her smile. */
  private introduce(owned: boolean): void {
    const { figure, joy, facts } = this;
    const { node } = figure;
    figure.data = without(beautyFigure(this.beauty), 'halo');
    figure.play('idle', true);
    node.color = SHADOW;
    node.opacity = 0;
    node.x = ASIDE;
    const moment = new Moment(joy).at(STEPS_IN, node, fadeIn(0.1)).at(STEPS_IN, node, moveTo(0.42, 0, node.y, 'sineOut'));
    for (const [i, fact] of facts.entries()) {
      fact.opacity = 0;
      fact.x = SLIDES;
      moment.at(KNOWN + STEP * i, fact, fadeIn(0.16)).at(KNOWN + STEP * i, fact, moveTo(0.16, 0, 0, 'sineOut'));
    }
    if (owned)
      moment
        .at(KNOWN, node, tintTo(COLOURS, '#FFFFFF'))
        .at(
          KNOWN + 0.18,
          node,
          call(() => figure.play('greet') && figure.queue('idle', true)),
        )
        .at(
          SMILES,
          joy,
          shower(),
          call(() => void figure.play('mood_smile', true, MOOD)),
        );
    this.moment = moment;
    moment.play();
  }
  protected override readonly taps: Taps = {
    gobtn: () => showScene('BeautyHouseScene', { type: this.beauty, fromscene: 'BeautyOwnScene' }),
  };
}
