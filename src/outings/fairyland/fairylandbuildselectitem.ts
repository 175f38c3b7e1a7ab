/*
 * Draws one card in the list of houses to build: the picture of level 1, the name, and how many
 * stand against how many may. The panel with the list fills it through updateItem. A tap on the
 * card changes nothing by itself; it hands the index to choose, and the panel then calls setSelect
 * on its cards. The help button opens a preview of the kind instead.
 */
import { housePicture } from '../../art/fairyland/houses';
import { getCommConf, getFairyLandCf } from '../../data/configdata';
import { Component, type Node, type RichText, type Sprite } from '../../engine';
import {
  COMMCONF_FAIRYLAND_TYPE_BUILDING_MAX,
  FAIRYLAND_BUILDING_STATUS_ALREADY,
  FAIRYLAND_BUILDING_STATUS_IN_CD_TIME,
} from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import { openShared } from '../../shell/openpanel';
import type { Taps } from '../../shell/taps';
import type { fairylandpreviewpanel } from './fairylandpreviewpanel';
import { houseName, houses } from './isles';

/**
 * What the panel hands to a card. The mark isChosen holds for the moment the list was filled;
 * later changes reach the card through setSelect.
 */
export interface HouseChoice {
  readonly type: number;
  readonly index: number;
  readonly isChosen: boolean;
  readonly choose: (index: number) => void;
}

/**
 * A house that is still being worked on takes up a place in the limit just like a finished one.
 */
const standing = [FAIRYLAND_BUILDING_STATUS_ALREADY, FAIRYLAND_BUILDING_STATUS_IN_CD_TIME] as readonly number[];
const [ENOUGH, ROOM] = ['#FF9A84', '#FFF0CC'];

/** How many houses of a kind may be built. If the setting names a kind twice, the last entry counts. */
const mostOf = (type: number): number =>
  Number(
    getCommConf(COMMCONF_FAIRYLAND_TYPE_BUILDING_MAX)
      .split('|')
      .map((entry) => entry.split(':'))
      .findLast(([kind]) => Number(kind) === type)?.[1] ?? 0,
  );
const countOf = (type: number): number =>
  houses().filter(({ ibuildingtype, istatus }) => ibuildingtype === type && standing.includes(istatus)).length;

/** A kind of house to choose from, with how many of it stand already. */
export class fairylandbuildselectitem extends Component {
  clickeff!: Node;
  buildsprite!: Sprite;
  namelab!: RichText;
  private entry: HouseChoice | null = null;

  updateItem(_index: number, entry: HouseChoice): void {
    this.entry = entry;
    const { type, isChosen } = entry;
    // A setting of 3:2|4:1 allows two houses of kind 3 and one of kind 4. A kind that isn't named
    // gets 0, so even a count of 0 has reached its limit.
    const most = mostOf(type);
    const count = countOf(type);
    // The count changes colour as soon as the limit is reached: 2/2 does, 1/2 doesn't.
    this.namelab.text = `<color=${ROOM}>${houseName(type)}</color><color=${count >= most ? ENOUGH : ROOM}>(${count}/${most})</color>`;
    const frame = getFairyLandCf(type, 1)?.pic_url;
    // If no picture is found, the sprite keeps the one it has.
    if (frame) this.buildsprite.picture = housePicture(frame) ?? this.buildsprite.picture;
    this.setSelect(isChosen);
  }
  setSelect(isChosen: boolean): void {
    this.clickeff.active = isChosen;
  }
  getBuildType(): number {
    // Gives 0 until updateItem has run.
    return this.entry?.type ?? 0;
  }
  readonly taps: Taps = {
    itembg: () => this.entry?.choose(this.entry.index),
    btnHelp: () => this.preview(),
  };
  private preview(): void {
    const { entry } = this;
    if (!entry) return;
    // The panel is opened on the current scene and not on the card, and the same scene is passed
    // on as its father.
    const scene = getCurrentSceneScript();
    void openShared<fairylandpreviewpanel>(scene, 'fairyland/fairylandpreviewpanel', (panel) => panel.show(scene, entry.type));
  }
}
