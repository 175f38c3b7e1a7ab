/*
 * Sets the stage for an ordinary fight and plays the search for an opponent. show fills the
 * labels, both line-ups and the badge from the role, then starts search, which waits, slides the
 * right side in, sets isReady and calls onReady. The refresh methods update single parts and can
 * be called on their own.
 */
import { getTips } from '../../data/configdata';
import { mirror } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { Component, call, delay, type Label, moveTo, type Node, sequence } from '../../engine';
import type { THotDataInfo, TNightPeakRoleInfo } from '../../proto';
import { effectPrefab } from '../../shell/effectprefab';
import { simpleani } from '../../shell/widgets/simpleani';
import type { nightpeaklineup } from './nightpeaklineup';
import type { nightpeakrankitem } from './nightpeakrankitem';
import type { nightpeakstaritem } from './nightpeakstaritem';
import { ALTAR } from './seasons';

/** The opponent comes from beside the stage. */
const AWAY = 1039;
/**
 * Where the opponent comes to rest. He starts at x 1039 on the same height, so he slides 680 to
 * the left.
 */
const PLACE = { x: 359, y: -63 };
/**
 * How long the search lasts before the opponent appears, and how long his slide takes.
 */
const [SEARCH, SLIDE] = [0.5, 0.3];
const LOOKING = 'search_01';

/** An ordinary fight: the player's champion under his lantern, and whoever comes to meet him. */
export class nightpeakduel extends Component {
  left!: nightpeaklineup;
  right!: nightpeaklineup;
  petrightpos!: Node;
  searchnode!: Node;
  badge!: nightpeakrankitem;
  stars!: nightpeakstaritem;
  /** At the altar it stands in the stars' place. */
  scorenum!: Label;
  /** Best streak of the season, wins of the day, streak. */
  winnum1!: Label;
  winnum2!: Label;
  winnum3!: Label;
  timestext!: Label;
  checkmark!: Node;
  /** The opponent has taken his place. */
  isReady = false;

  /**
   * The foe is already put into the right side here, though search keeps that side hidden until
   * the delay is over. An empty list passes undefined to showFoe, which hides the line-up, but the
   * search still runs and onReady is still called.
   */
  show(role: TNightPeakRoleInfo, foes: readonly THotDataInfo[], onReady: () => void): void {
    const { igradelvl, istarnum, ialtarscore, iwinmax, idaywinnums, icurwinmax } = role;
    this.winnum1.text = getTips('winningstreak', iwinmax);
    this.winnum2.text = getTips('d_win', idaywinnums);
    this.winnum3.text = String(icurwinmax);
    this.refreshTimes();
    this.refreshAuto();
    this.left.showMyself(role.igeneralinsid);
    this.right.showFoe(foes[0]);
    this.badge.setData(igradelvl);
    // From the grade ALTAR upwards a score replaces the stars, so one of the two is always hidden.
    const isHigh = igradelvl >= ALTAR;
    this.scorenum.node.active = isHigh;
    this.scorenum.text = ialtarscore + getTips('score');
    this.stars.node.active = !isHigh;
    this.stars.setData(igradelvl, istarnum);
    this.search(onReady);
  }
  /**
   * Reads the stored role instead of the one given to show, so it can run alone after the number
   * has changed; without a role it shows 0.
   */
  refreshTimes(): void {
    this.timestext.text = getTips('numberremainingchallenges', getUserDb('nightPeakRoleInfo')?.ifreetimes ?? 0);
  }
  refreshAuto(): void {
    this.checkmark.active = mirror.bnightpeakfightauto;
  }

  /** Steps are heard; then the opponent walks in. */
  private search(onReady: () => void): void {
    const { petrightpos, searchnode } = this;
    // Lowered first, so that a repeated show counts as not ready until the new opponent has
    // arrived.
    this.isReady = false;
    searchnode.destroyAllChildren();
    const look = effectPrefab(`effect/scene/${LOOKING}`);
    searchnode.addChild(look);
    look.getComponent(simpleani)?.playAni(LOOKING);
    // Stopping the actions on both nodes matters when show is called again during a search:
    // otherwise the earlier delay or slide could still finish and call the earlier onReady.
    petrightpos.stopAllActions();
    petrightpos.active = false;
    petrightpos.setPosition(AWAY, PLACE.y);
    searchnode.stopAllActions();
    const arrive = () => {
      // Raised before the callback, so that onReady already finds the duel ready.
      this.isReady = true;
      onReady();
    };
    const enter = () => {
      searchnode.destroyAllChildren();
      petrightpos.active = true;
      // The arrival is chained behind the move, so nobody is told before the opponent stands
      // still.
      petrightpos.runAction(sequence(moveTo(SLIDE, PLACE.x, PLACE.y), call(arrive)));
    };
    searchnode.runAction(sequence(delay(SEARCH), call(enter)));
  }
}
