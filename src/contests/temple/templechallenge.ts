/*
 * Shows one candle's keeper and title and starts the challenge against him. On opening, the panel
 * fills itself from the list already in the user data, then asks for the candle itself, and the
 * answer brings the keeper, his awakenings and the player's place. A tap on the challenge button
 * checks rest and place, notes the chosen awakenings and hands the keeper to the owner, which
 * opens the line-up and later reads evoNums back. The number of the candle ties answers to the
 * candle on show, so late ones for another are dropped.
 */
import type { generalnamelabel } from '../../common/generalnamelabel';
import type { playerhead } from '../../common/playerhead';
import { getCommConf, getItemCF, getStringValue, getTips } from '../../data/configdata';
import {
  getAttName,
  getCaveSpringServerCF,
  getCurrentLv,
  getProfileDb,
  getServerTime,
  setGuideValue,
} from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { getUserDb } from '../../data/userdata';
import type { Label, Node, Toggle } from '../../engine';
import type { upgradeskill } from '../../generals/growth/upgradeskill';
import { ask } from '../../net/ask';
import {
  COMMCONF_TEMPLE_PK_EVO_OPTION,
  ParamWrapper_SORP as cmd,
  HOT_DATA_NICK,
  type THotDataInfo,
  type TTempleDb,
} from '../../proto';
import { CommSkipSceneByName } from '../../shell/gates';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { generalOf, stepOnto } from '../people';
import { baseIdOf } from '../rankings/figures';

/** From one line of attributes to the next. */
const LINE = 30;

/** The title of each candle. */
const titles = [50_001, 50_002, 50_002, 50_003, 50_003, 50_003];

/**
 * What the panel needs from the scene that opens it. The keeper himself is handed over, not his
 * number, so a list renewed meanwhile can't swap the opponent.
 */
interface Owner extends PanelOwner {
  lineUp(keeper: THotDataInfo): void;
  showRecords(index: number): void;
}

/** The keeper of a candle: who he is, what his title lends, and how often he shall awake for the fight. */
export class templechallenge extends panelbase {
  declare father: Owner | null;
  tipslbl!: Label;
  petNode!: Node;
  lblevolutionnum!: Label;
  skills!: readonly upgradeskill[];
  lblname!: Label;
  petname!: generalnamelabel;
  head!: playerhead;
  /** Three choices, and what they say. */
  options!: readonly Toggle[];
  lblevolution!: readonly Label[];
  /** Names and values of what the title lends. */
  attributes!: readonly (readonly [name: Label, value: Label])[];
  /** Holds them, two in a line. */
  attributenode!: Node;

  /** The choice, from 1; it stays for the next candle. */
  evoNums = 1;
  /**
   * Number of the candle, from 1; lists and tables are read at idx - 1.
   */
  private idx = 0;
  /**
   * The one on show, first from the list and then from the answer; the challenge goes to him.
   */
  private keeper: THotDataInfo | null = null;
  /**
   * Server time in seconds before which no new fight is allowed.
   */
  private lastPKTime = 0;
  private middle = 0;

  override onLoad(): void {
    super.onLoad();
    // Taken once, before showTitle moves the node; measured later, the shifts would add up from
    // candle to candle.
    this.middle = this.attributenode.y;
  }

  override show(father: PanelOwner | null, index = 1): void {
    super.show(father, true, true);
    this.idx = index;
    // Cleared first, since these two texts come with the answer and would otherwise still speak of
    // the last candle.
    this.tipslbl.text = this.lblevolutionnum.text = '';
    const keeper = getUserDb('templeInfoList')?.[index - 1];
    if (keeper) this.showKeeper(keeper);
    this.showTitle();
    this.reqChallengePlayerInfo();
  }
  private reqChallengePlayerInfo(): void {
    const { idx } = this;
    // The answer lands in shared user data, so it is used only if the panel still exists and still
    // shows the candle it was asked for.
    const show = () => {
      const temple = getUserDb('templePlayerInfo');
      if (this.isValid && idx === this.idx && temple) this.showPlayerInfo(getUserDb('iMyRankIdx') ?? 0, temple);
    };
    // Without an answer the panel would show the temple that was opened before, so it closes.
    const onDone = (isAnswered: boolean) => isAnswered || idx !== this.idx || this.hide();
    ask(cmd.CMD_GET_TEMPLE_INFO, { iidx: idx }, show, { waiting: false, onDone });
  }
  /** The worst place in the dark that may come here. */
  private get threshold(): number {
    // A lower number is a better place. Without a configured limit this is 0, which turns away
    // whoever has a place at all.
    return getCaveSpringServerCF()?.vtemplecf[this.idx - 1]?.iminrankidx ?? 0;
  }

  /**
   * A rank of 0 means no place and is replaced by a text of its own.
   */
  private showPlayerInfo(rank: number, { ialreadyeovnum, sthotdata }: TTempleDb): void {
    this.tipslbl.text = getTips('templechallengetips', this.threshold, rank || getTips('noranktip'));
    this.lastPKTime = getProfileDb()?.ilasttemplepktime ?? 0;
    this.lblevolutionnum.text = getTips('evolvednum', ialreadyeovnum);
    if (sthotdata) this.showKeeper(sthotdata);
    const options = getCommConf(COMMCONF_TEMPLE_PK_EVO_OPTION).split('|');
    for (const [i, label] of this.lblevolution.entries()) label.text = getTips('evolutionnum', options[i] ?? '');
  }
  private showKeeper(keeper: THotDataInfo): void {
    this.keeper = keeper;
    const { izoneid, suin, mhotdata } = keeper;
    const visual = generalOf(keeper);
    stepOnto(this.petNode, visual);
    this.showGeneral(baseIdOf(visual));
    this.lblname.text = mhotdata[HOT_DATA_NICK] ?? '';
    this.head.createByHotData(mhotdata);
    this.head.setPlayer(izoneid, suin);
  }
  /**
   * The skills are entries split by "|", each with its id before the colon: "7:1|9:2" gives 7 and
   * 9. Entries without a usable number are dropped, and icons left over are hidden.
   */
  private showGeneral(general: number): void {
    this.petname.setGeneralData(general);
    const known = getStringValue('petbase', general, 'skill')
      .split('|')
      .map((entry) => Number(entry.split(':')[0]))
      .filter(Boolean);
    for (const [i, icon] of this.skills.entries()) {
      icon.node.active = known[i] !== undefined;
      if (known[i]) icon.setItem(known[i], true);
    }
  }
  /**
   * Pairs of labels beyond the title's attributes are hidden. The block is then shifted by half a
   * line for each line beyond the first: four attributes make two lines and move it by 15, two
   * leave it in the middle.
   */
  private showTitle(): void {
    const lent = getItemCF(titles[this.idx - 1] ?? 0)?.vcommattr ?? [];
    for (const [i, [name, value]] of this.attributes.entries()) {
      const attribute = lent[i];
      name.node.active = value.node.active = attribute !== undefined;
      if (!attribute) continue;
      name.text = getAttName(attribute.itype);
      // Values are stored in hundredths of a percent, so 250 reads +2.5%.
      value.text = `+${attribute.ivalue / 100}%`;
    }
    // In the middle of their board, however few they are.
    this.attributenode.y = this.middle + ((Math.ceil(lent.length / 2) - 1) * LINE) / 2;
  }

  /**
   * Rest is checked before place, and either one ends the attempt with a toast before anything is
   * opened.
   */
  private challenge(): void {
    const wait = this.lastPKTime - getServerTime();
    if (wait > 0) return showToast(getTips('notchallengetime', Math.ceil(wait / 60)));
    // Place 0, for a player who isn't ranked, passes here, as it is never above the limit.
    if ((getUserDb('iMyRankIdx') ?? 0) > this.threshold) return showToast(getTips('challengeerrortip', this.threshold));
    const chosen = this.options.findIndex(({ checked }) => checked);
    // Must be settled before lineUp, because the owner reads evoNums when the fight is sent. With
    // nothing checked the former choice stays.
    if (chosen >= 0) this.evoNums = chosen + 1;
    if (this.keeper) this.father?.lineUp(this.keeper);
  }
  /** A better place in the dark opens more candles. */
  private goToBattlefield(): void {
    // The guide's mark is set before the scene is left, and only for players up to the guide's
    // highest level.
    if (getCurrentLv() <= Number(WAKE_GUIDE_KEY.GUIDE_MAX_LV)) setGuideValue(WAKE_GUIDE_KEY.GUIDE_PVP_FIRST, true);
    CommSkipSceneByName(this.father, 'DarkNightBattleFieldScene', true);
  }
  protected override readonly taps: Taps = {
    mysteryshopbtn: () => this.goToBattlefield(),
    btnRecord: () => this.father?.showRecords(this.idx),
    btnchallenge: () => this.challenge(),
  };
}
