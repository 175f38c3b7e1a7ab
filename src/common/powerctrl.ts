/*
 * Rolls a number up under a caption and fades it out, with `update` watching for the moment in
 * between. setPowerlab starts the digits and clears `exiting`; once they have all stopped,
 * `update` sets it again and starts the fade, which ends by calling the function left with
 * setOtherFinishedFunction. That function is looked up only then, so it may be set while the
 * digits still roll.
 */
import { getUpdateTotalPower } from '../data/datamanager';
import { GXMusic } from '../data/gxmusic';
import { Component, call, delay, fadeOut, type Node, type Picture, type Sprite, sequence } from '../engine';
import { PK_ATTRTYPE_DEFENCE, PK_ATTRTYPE_HP, PK_ATTRTYPE_MDEFENCE, PK_ATTRTYPE_TWOATTACK } from '../proto';
import { postEffect } from '../shell/music';
import type { rollingnumbers } from '../shell/widgets/rollingnumbers';

/** Battle power, or an attribute of all generals, has grown: the gain rolls up, rests and fades. */
export class powerctrl extends Component {
  digits!: rollingnumbers;
  powerNode!: Node;
  /** "All generals", before the name of an attribute. */
  artwordAllAssassins!: Sprite;
  artwordPower!: Sprite;
  frameBattlePower!: Picture;
  frameAttack!: Picture;
  frameInnerDef!: Picture;
  frameOuterDef!: Picture;
  frameHP!: Picture;

  private onFinished: (() => void) | null = null;
  /**
   * True while there is nothing to wait for: before the first number, and once the fade has begun,
   * so that later frames do not start it again.
   */
  private exiting = true;

  setPowerlab(number = getUpdateTotalPower()): void {
    postEffect(GXMusic.PowerUp);
    this.digits.setNumber(number);
    this.digits.startRolling();
    this.exiting = false;
  }
  setAllAssassinsAbilityType(attribute?: number): void {
    this.artwordAllAssassins.node.active = Boolean(attribute);
    this.artwordPower.picture = this.frameOf(attribute);
    this.adjustPosition();
  }
  /**
   * No attribute, 0 or an unlisted one gets the picture for battle power.
   */
  private frameOf(attribute?: number): Picture {
    switch (attribute) {
      case PK_ATTRTYPE_TWOATTACK:
        return this.frameAttack;
      case PK_ATTRTYPE_DEFENCE:
        return this.frameOuterDef;
      case PK_ATTRTYPE_MDEFENCE:
        return this.frameInnerDef;
      case PK_ATTRTYPE_HP:
        return this.frameHP;
    }
    return this.frameBattlePower;
  }
  /** Words and number together stand in the middle. */
  adjustPosition(): void {
    const { node } = this.artwordAllAssassins;
    const left = node.x - node.width / 2;
    const right = this.digits.node.x + this.digits.node.width;
    // With a left edge of -200 and a right edge of 100 this gives 150 - 100 = 50, which moves the
    // edges to -150 and 150.
    this.powerNode.x = node.active ? (right - left) / 2 - right : 0;
  }
  setOtherFinishedFunction(run: () => void): void {
    this.onFinished = run;
  }

  override update(): void {
    if (this.exiting || !this.digits.isAllStopRolling()) return;
    this.exiting = true;
    this.node.runAction(
      sequence(
        delay(0.5),
        fadeOut(0.3),
        call(() => this.onFinished?.()),
      ),
    );
  }
}
