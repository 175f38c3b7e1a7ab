import { houseOf, windowsOf } from '../art/moments/houses';
import type { RowObject } from '../data/config/rows';
import { Component, call, delay, fadeIn, fadeTo, type Label, moveTo, type Node, type Sprite, scaleTo, tintTo } from '../engine';
import { CommSkipScene } from '../shell/gates';
import type { PanelOwner, panelbase } from '../shell/panelbase';
import { entryIcon } from './entryicon';
import { type blink, type Moment, shake, shine, shower } from './moment';

/** A house by night, before anybody has lit a lamp. */
const DARK = '#3A4078';
/** Seconds after its turn at which the first lamp is lit, from one to the next, and until the house wakes. */
const [FIRST, NEXT, WAKES] = [0.21, 0.08, 0.49];

/** A feature that has just opened; a tap leads there. */
export class unlockentericon extends Component {
  entericon!: Sprite;
  entername!: Label;
  house!: Sprite;
  /** Its windows, from the door upward. */
  lights!: readonly Sprite[];
  medal!: Node;
  night!: Node;
  /** Night and rays: behind all houses, also behind the next one's. */
  back!: Node;
  cloud!: Node;
  glory!: Node;
  flash!: ReturnType<typeof blink>;
  sparks!: Node;
  private go: () => void = () => {};

  setData(panel: panelbase, owner: PanelOwner | null, row: RowObject): void {
    const entrance = Number(row.pic_url);
    this.entericon.picture = entryIcon(entrance);
    this.entername.text = row.sys_name;
    for (const [i, sprite] of [this.house, ...this.lights].entries()) {
      const picture = i ? windowsOf(entrance, i - 1) : houseOf(entrance);
      sprite.picture = picture;
      sprite.node.setSize(picture.width, picture.height);
    }
    this.go = () => {
      panel.hide();
      CommSkipScene(owner, Number(row.guideScene), true);
    };
  }
  onBtnClick(): void {
    this.go();
  }

  /** Lamp after lamp is lit, the house wakes, and its medal jumps out of the door. */
  appear(moment: Moment, start: number): void {
    const { house, lights, medal, entername, glory, night, cloud } = this;
    const hidden = [house, ...lights, entername].map(({ node }) => node);
    for (const node of [...hidden, medal, glory, night, cloud]) node.opacity = 0;
    house.node.color = DARK;
    for (const node of [night, cloud, house.node]) moment.at(start, node, fadeIn(0.1));
    for (const [i, { node }] of lights.entries())
      moment.at(start + FIRST + NEXT * i, node, fadeTo(0.04, 255), fadeTo(0.04, 150), fadeTo(0.05, 255));
    const awake = start + WAKES;
    moment
      .at(awake, house.node, tintTo(0.14, '#FFFFFF'))
      .at(awake, glory, shine(1))
      .at(awake, this.node, shake(3, 0.2))
      .at(awake, this.flash.node, this.flash.flash(0.6))
      .at(awake, this.sparks, shower())
      .at(
        awake + 0.03,
        medal,
        call(() => {
          medal.setPosition(0, 104).scale = 0.1;
          medal.opacity = 255;
        }),
        moveTo(0.2, 0, 138, 'sineOut'),
        moveTo(0.22, 0, 0, 'sineIn'),
      )
      .at(awake + 0.04, medal, scaleTo(0.19, 1.2), scaleTo(0.2, 1), scaleTo(0.06, 1.12, 0.88), scaleTo(0.1, 1))
      .at(awake + 0.49, entername.node, delay(0.01), fadeIn(0.16));
  }
}
