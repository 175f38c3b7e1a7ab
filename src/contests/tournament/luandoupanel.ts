import { BuyTimesType } from '../../common/buytimespanel';
import { getTips } from '../../data/configdata';
import { FightType, GB_FIGHT_SKIP_TYPE } from '../../data/constants';
import { getFightSkipCfg, getServerTime, setFightSkipCfg } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { getUserDb, setUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import {
  type Button,
  type ClickEvent,
  Component,
  call,
  delay,
  type Label,
  moveTo,
  type Node,
  sequence,
  type Toggle,
} from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_LVL,
  HOT_DATA_NICK,
  LINEUP_GENERAL_TEAM_PK_TOURNAMENT_LUANDOU,
  PK_RET_WIN,
  RET_INVALIDPARAM,
  type TGetScoreRankParamOut,
  type TPkTournamentPlayer,
  type TServerPack,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showFight } from '../../shell/fights';
import type { PanelOwner } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { competitionlistitem } from './competitionlistitem';
import { askLantern, lanternName, ownLantern } from './lanterns';
import { type marryattinfoitem, showAttributes } from './marryattinfoitem';
import type { marryfightunit } from './marryfightunit';
import { startOf } from './marrytimeline';
import { ownTournament, tournamentTimes } from './phases';

const LISTED = 20;
/** Where each suitor comes from, how large he is and how long he takes. The one at the right looks to the left. */
const ENTRIES = [
  { x: -360, y: 0, scale: 0.69, seconds: 0.6 },
  { x: 0, y: 600, scale: 0.65, seconds: 0.8 },
  { x: 360, y: 0, scale: -0.69, seconds: 0.6 },
] as const;
const SEARCH = { least: 1, more: 3 };
/** What the player's own row takes of the list. */
const OWN_ROW = 96;

/** The ground of the contests, which shows what the melee opens. */
interface MeleeOwner extends PanelOwner {
  showPanelBuyTimes(kind: number): void;
  showLinePanel(lineUp: number): void;
}

/** The melee: three suitors to fight, and how the player's lantern stands. */
export class luandoupanel extends Component {
  units!: readonly marryfightunit[];
  search!: Node;
  /** Before and after the melee: when it is, in place of the suitors. */
  closednote!: Node;
  closedtext!: Label;
  /** What can only be had while it lasts. */
  offers!: readonly Button[];
  /** What the bride lends the player; his own row tells it, too. */
  attnode!: Node;
  attributes!: readonly marryattinfoitem[];
  refreshleftlab!: Label;
  challengeleftlab!: Label;
  toggleSkipFight!: Toggle;
  toggles!: readonly Toggle[];
  list!: listview;
  mynode!: competitionlistitem;
  mygrouplab!: Label;
  private fatherscene!: MeleeOwner;
  /** The lantern on show, from 1. */
  private lantern = 0;
  /** The player's own row has its place below the list. */
  private hasOwnRow = true;
  private isOpen = true;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.updateCount, this);
    this.toggleSkipFight.onChange = ({ checked }) => setFightSkipCfg(GB_FIGHT_SKIP_TYPE.MARRY, Number(checked));
    for (const unit of this.units) {
      unit.setFather((suitor) => this.reqFight(suitor));
      unit.node.active = false;
    }
    this.attnode.active = false;
  }

  /** Back from a fight, nobody has to be looked for. Who has just drawn his lantern is told which. */
  showPanel(scene: MeleeOwner, fromFight: boolean, hasDrawn = false): void {
    this.fatherscene = scene;
    this.node.active = true;
    this.toggleSkipFight.checked = (getFightSkipCfg(GB_FIGHT_SKIP_TYPE.MARRY) ?? 1) === 1;
    this.isOpen = true;
    this.updateCount();
    showAttributes(this.attributes, ownTournament()?.vattr);
    const lantern = lanternName(ownLantern());
    if (hasDrawn && lantern)
      void commpanelmanager.showOkCancelPanel(scene, getTips('mygrouptip', lantern), null, { okOnly: true });
    if (fromFight) this.createEnimy();
    else if (this.isOpen) this.lookAround();
    this.mygrouplab.text = lantern && `${getTips('mygroup')}：${lantern}`;
    this.showLantern(ownLantern() || 1);
  }
  hidePanel(): void {
    this.node.active = false;
  }
  private updateCount(): void {
    const { irefreshtimes = 0, ipktimes = 0 } = ownTournament() ?? {};
    this.refreshleftlab.text = getTips('remainrefreshtime', irefreshtimes);
    this.challengeleftlab.text = getTips('remainchallengetime', ipktimes);
    this.keepHours();
  }
  /** Out of its hours the ground only has its lists and awards to offer. */
  private keepHours(): void {
    const times = tournamentTimes();
    const now = getServerTime();
    const isOpen = times !== null && times.ipkbegintime <= now && now < times.ipublishtime;
    for (const offer of this.offers) offer.interactable = isOpen;
    this.closednote.active = !isOpen;
    if (times && !isOpen)
      this.closedtext.text = now < times.ipkbegintime ? getTips('processname2') + startOf(times, 2) : getTips('marryover');
    if (isOpen === this.isOpen) return;
    this.isOpen = isOpen;
    if (isOpen) return this.lookAround();
    this.node.stopAllActions();
    for (const { node } of [{ node: this.search }, ...this.units]) node.active = false;
  }

  // Suitors

  private lookAround(): void {
    this.search.active = true;
    // Nobody is there until somebody has been found.
    for (const { node } of this.units) node.active = false;
    this.node.stopAllActions();
    const found = call(() => this.createEnimy());
    this.node.runAction(sequence(delay(SEARCH.least + SEARCH.more * Math.random()), found));
  }
  private createEnimy(): void {
    this.search.active = false;
    if (!this.isOpen) return;
    this.fillUnits();
    for (const [i, { node }] of this.units.entries()) {
      const { x, y, seconds } = ENTRIES[i];
      node.stopAllActions();
      node.setPosition(x, y);
      node.runAction(moveTo(seconds, 0, 0, 'backOut'));
    }
  }
  private fillUnits(): void {
    const suitors = ownTournament()?.vplayer ?? [];
    for (const [i, unit] of this.units.entries()) {
      const suitor = suitors[i];
      unit.node.active = suitor !== undefined;
      if (!suitor) continue;
      unit.setData(true, ENTRIES[i].scale, suitor);
      unit.setShowChallenge(true);
    }
  }

  private refresh(): void {
    if ((ownTournament()?.irefreshtimes ?? 0) <= 0) return this.fatherscene.showPanelBuyTimes(BuyTimesType.BuyTimes_Refresh);
    ask(cmd.CMD_PK_TOURNAMENT_REFRESH_PLAYER, {}, () => this.lookAround());
  }
  private reqFight(suitor: TPkTournamentPlayer): void {
    if ((ownTournament()?.ipktimes ?? 0) <= 0) return this.fatherscene.showPanelBuyTimes(BuyTimesType.BuyTimes_Challenge);
    if (suitor.ipkret === PK_RET_WIN) return;
    const { izoneid, suid, iwinscore } = suitor;
    setUserDb('pkingPlayerHotDataMap', {
      [HOT_DATA_ALL_HEAD_PIC]: String(suitor.ivisualid),
      [HOT_DATA_LVL]: String(suitor.shlvl),
      [HOT_DATA_HEAD_FRAME]: String(suitor.iheadframe),
      [HOT_DATA_NICK]: suitor.snick,
    });
    // Whoever isn't there any more gives way to those who are.
    const onFail = ({ shresultid }: TServerPack) => shresultid === RET_INVALIDPARAM && this.lookAround();
    ask(cmd.CMD_PK_TOURNAMENT_PK_PLAYER, { ipaszoneid: izoneid, spasuin: suid }, () => this.showFight(iwinscore), { onFail });
  }
  private showFight(iwinscore: number): void {
    const outcome = getUserDb('pkReport')?.shpkret;
    const skips = this.toggleSkipFight.checked;
    const fight = { fromscene: 'BattleMarryScene', type: 0, result: iwinscore, data: { fighttype: FightType.PvpMarray } };
    showFight(fight, skips && { on: this.fatherscene, result: outcome });
    if (!skips) return;
    if (outcome === PK_RET_WIN && iwinscore) showToast(`${getTips('score')}+${iwinscore}`);
    this.updateInfo();
    this.showLantern(this.lantern);
  }
  /** After a fight that nobody watched. */
  private updateInfo(): void {
    this.updateCount();
    if (getUserDb('marrypkplaylistchange')) this.lookAround();
    else this.fillUnits();
    setUserDb('marrypkplaylistchange', false);
  }

  // Lanterns

  private showLantern(lantern: number): void {
    // Nobody stands under another lantern.
    if (lantern !== this.lantern) {
      this.list.clearList();
      this.mynode.node.active = false;
      this.makeRoom(lantern === ownLantern());
    }
    this.lantern = lantern;
    for (const [i, toggle] of this.toggles.entries()) toggle.checked = i === lantern - 1;
    askLantern(lantern, LISTED, (reply) => lantern === this.lantern && this.showRanks(reply));
  }
  private showRanks({ vplayers, imyrank, imyscore, imylikenums }: TGetScoreRankParamOut): void {
    this.list.show(vplayers);
    this.mynode.node.active = this.hasOwnRow;
    if (!this.hasOwnRow) return;
    const mine = vplayers[imyrank - 1];
    if (mine) this.mynode.updateItem(imyrank - 1, mine);
    else this.mynode.setMyData(imyrank, imyscore, imylikenums);
  }

  /** For the player's own row, or for more of the list where he has none. */
  private makeRoom(forOwn: boolean): void {
    if (forOwn === this.hasOwnRow) return;
    this.hasOwnRow = forOwn;
    const { node, view } = this.list.getScrollView();
    const more = forOwn ? -OWN_ROW : OWN_ROW;
    this.attnode.active = !forOwn;
    node.y -= more / 2;
    for (const part of [node, view, node.getChild('scrollbar')]) if (part) part.height += more;
  }

  private readonly ways: Readonly<Record<string, () => void>> = {
    refreshbtn: () => this.refresh(),
    addrefreshbtn: () => this.fatherscene.showPanelBuyTimes(BuyTimesType.BuyTimes_Refresh),
    addchallengebtn: () => this.fatherscene.showPanelBuyTimes(BuyTimesType.BuyTimes_Challenge),
    arraybtn: () => this.fatherscene.showLinePanel(LINEUP_GENERAL_TEAM_PK_TOURNAMENT_LUANDOU),
  };
  /** The scene hands its taps on. */
  onTap({ target }: ClickEvent): void {
    this.ways[target.name]?.();
    const chosen = this.toggles.findIndex(({ node }) => node === target) + 1;
    if (chosen) this.showLantern(chosen);
  }
}
