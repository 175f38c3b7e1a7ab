import { monsterFoes } from '../../battle/lineup/foeline';
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getCommConf, getTips } from '../../data/configdata';
import { getCurrentLv, getFBInfo } from '../../data/datamanager';
import { type Button, type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { COMMCONF_INSTANCE_BUY_CHALLENGE_MONEY, LINEUP_GENERAL_TEAM_PVE } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { showToast } from '../../shell/toasts';
import { climb, isRefused, sweep } from './challenge';
import { freeLeft, isReady, type Rung } from './ladder';

/** How clearly one sees the way into levels whose turn will come. */
const LATER = 130;

/** A level on the page of its trial. */
export interface TrialLevel extends Rung {
  readonly challengeType: number;
  /** The player's power. */
  readonly darkPower: number;
  /** Can be fought now, after those before it. */
  readonly isNext: boolean;
}

/** A level of a trial: what it gives, and the one thing that can be done there. */
export class pvechallengeitem extends Component {
  index = -1;
  sprTab!: Sprite;
  spraTabs!: readonly Picture[];
  lblTitle!: Label;
  nodeItems!: readonly item[];
  lblFightScore!: Label;
  btnGetAward!: Button;
  btnFight!: Button;
  btnGetAward_pay!: Button;
  btnFight_pay!: Button;
  lblPayPrices!: readonly Label[];
  /** Already won. */
  passed!: Node;
  private data!: TrialLevel;

  override onLoad(): void {
    for (const label of this.lblPayPrices) label.text = getCommConf(COMMCONF_INSTANCE_BUY_CHALLENGE_MONEY);
  }
  private get level(): number {
    return this.index + 1;
  }
  private get isPassed(): boolean {
    return (getFBInfo(this.data.challengeType)?.imaxlv ?? 0) > this.index;
  }

  updateItem(index: number, data: TrialLevel): void {
    Object.assign(this, { index, data });
    const { title, flag, awards, openScore, darkPower } = data;
    this.sprTab.picture = this.spraTabs[flag] ?? this.sprTab.picture;
    this.lblTitle.text = title;
    this.lblFightScore.text = getTips('fightscorexxopen', openScore);
    this.lblFightScore.node.active = darkPower < openScore && !this.isPassed;
    this.passed.active = this.isPassed;
    fillCells(this.nodeItems, awards);
    this.setBtnStatus();
  }

  /** One button, for free or for jade; a closed level says what it waits for. */
  private setBtnStatus(): void {
    const { data, isPassed } = this;
    const free = freeLeft(data.challengeType) > 0;
    const open = isPassed || isReady(data, data.darkPower);
    const [take, fight] = free ? [this.btnGetAward, this.btnFight] : [this.btnGetAward_pay, this.btnFight_pay];
    const button = !open ? this.btnGetAward : isPassed ? take : fight;
    for (const each of [this.btnGetAward, this.btnFight, this.btnGetAward_pay, this.btnFight_pay])
      each.node.active = each === button;
    button.interactable = open;
    button.node.opacity = isPassed || data.isNext || !open ? 255 : LATER;
    const closed = data.openLv > getCurrentLv() ? getTips('limitlvopen', data.openLv) : getTips('noopen');
    const name = `${isPassed ? 'mopup' : 'challenge'}${free ? '_' : ''}`;
    setButtonString(button, open ? getTips(name) : closed);
  }

  onBtnClick({ target }: ClickEvent): void {
    if (target === this.btnFight.node || target === this.btnFight_pay.node) void this.chooseTeam();
    else sweep(this.data.challengeType, this.level);
  }
  /** Whoever has confirmed the line-up fights with it. */
  private async chooseTeam(): Promise<void> {
    const { level, data } = this;
    if (!data.isNext) return showToast(getTips('needtopassprelevel'));
    if (isRefused(data.challengeType)) return;
    const isFree = freeLeft(data.challengeType) > 0;
    const fight = (skip: boolean) => {
      // Saving the line-up may have brought news: nobody pays for what was free when he chose it.
      if (isFree && !freeLeft(data.challengeType)) return showToast(getTips('nolongerfree'));
      climb(data.challengeType, level, skip);
    };
    const panel = await commpanelmanager.showPveLinePanel(getCurrentSceneScript(), LINEUP_GENERAL_TEAM_PVE, fight);
    panel?.showFoe(monsterFoes(data.monsters));
    panel?.showSkipFightStatus(true);
    panel?.setSkipFightStatus(true, true);
  }
}
