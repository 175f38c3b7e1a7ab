/*
 * Runs the older ranking list: a menu choice sets the current kind, its answer is requested or
 * taken from the store, and the first player is then selected and shown in full height. Answers
 * are kept by type for as long as the scene lives, and the rows are rebuilt from them whenever the
 * selection or the likes change. Since answers may arrive after another choice, drawing goes by
 * the current kind and not by the one that was asked for. Likes are written back into the stored
 * players, so they survive a change of ranking.
 */
import type { careerclassboard } from '../../career/careerclassboard';
import type { characterfullbody } from '../../common/characterfullbody';
import { getAllData, getCommConfInt, getStringValue, getTips } from '../../data/configdata';
import {
  clearAllLineUpTeamHotData,
  getCurrentLv,
  getLeagueHotData,
  getProfileDb,
  getUin,
  getZoneID,
} from '../../data/datamanager';
import {
  type Button,
  type ClickEvent,
  delay,
  fadeOut,
  type Label,
  type Node,
  type Picture,
  type Sprite,
  sequence,
} from '../../engine';
import { ask, type Won } from '../../net/ask';
import { reqGetHotData, reqGetScoreRank } from '../../net/requestprotocol';
import {
  COMMCONF_CAVE_SPRING_OPEN_LV,
  ParamWrapper_SORP as cmd,
  HOT_DATA_FIGHT_RANK_LIKE,
  SCORE_RANK_BEAUTY_TOTAL,
  SCORE_RANK_CAREER,
  SCORE_RANK_FIGHT,
  type TGetScoreRankParamOut,
  type TScoreRankPlayer,
} from '../../proto';
import { zoneIDuin } from '../../shell/gamerules';
import { backScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import type { Taps } from '../../shell/taps';
import { showAwardAction, showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { baseIdOf } from './figures';
import { beautyKinds, isOfBeauties, mainKinds, orderOf, valueText } from './legacykinds';
import { type RankingEntry, rankinglistitem } from './rankinglistitem';

const PLACES = 50;
/** Remarks of the puppets, among all that is said in the game. */
const REMARK = '2';
/**
 * Height of the beauties' entry: below the other two buttons in the main menu, above its own list
 * when that is open.
 */
const BEAUTY_Y = { below: -72, above: 160 };

/**
 * Random stays under 1, so the index stays inside the list; an empty list gives undefined.
 */
const pick = <T>(from: readonly T[]): T | undefined => from[Math.floor(Math.random() * from.length)];

/** An entry of the menu with both its looks. */
export interface MenuEntry {
  readonly button: Button;
  show(chosen: boolean): void;
}

/** The older ranking list: one ranking at a time, and whoever is looked at in full height beside it. */
export class rankinglistscene extends scenebase {
  /** By the names of their buttons. */
  menu!: Readonly<Record<string, MenuEntry>>;
  beautyMenu!: Node;
  ranks!: listview;
  body!: characterfullbody;
  classboard!: careerclassboard;
  nodeDialog!: Node;
  lblDialogContent!: Label;
  lblName!: Label;
  /** Signs of the values, in the order of the kinds. */
  powerIconFrames!: readonly Picture[];
  powerIcon!: Sprite;
  myPowerIcon!: Sprite;
  lblPower!: Label;
  lblMyRank!: Label;
  lblRemainGiveLikeNum!: Label;
  lblAcquireLikeNum!: Label;
  lblMyPower!: Label;

  /**
   * Answers by ranking type. The like counts of the players in them are updated in place.
   */
  private readonly told = new Map<number, TGetScoreRankParamOut>();
  private ranktype = SCORE_RANK_CAREER;
  /** To which the way back from the beauties leads. */
  private mainKind = SCORE_RANK_CAREER;
  /**
   * One of the player objects in the stored answers, compared by identity.
   */
  private selected: TScoreRankPlayer | null = null;

  override onLoad(): void {
    super.onLoad();
    // Hidden by opacity and not by active, because showDialog reads the opacity to see whether a
    // remark is still up.
    this.nodeDialog.opacity = 0;
    this.classboard.node.active = false;
    this.showMainMenu(true);
  }
  override start(): void {
    super.start();
    this.getScoreRank(SCORE_RANK_CAREER);
  }

  override onDestroy(): void {
    clearAllLineUpTeamHotData();
    super.onDestroy();
  }

  // ---- one ranking

  /** Asks once a visit for each. */
  getScoreRank(type: number): void {
    this.ranktype = type;
    // Marks the button before the answer has come. The menu needs an entry for each kind's button,
    // or this throws.
    for (const kind of [...mainKinds, ...beautyKinds]) this.menu[kind.button].show(kind.type === type);
    if (this.told.has(type)) return this.showRankingListData();
    reqGetScoreRank(0, 1, PLACES, type, (ranking) => {
      if (!this.isValid) return;
      // Kept under the type that was asked for. The call below draws it if that type is still
      // chosen, and otherwise shows or requests the one chosen meanwhile.
      this.told.set(type, ranking);
      // Another one may have been chosen while this one was on its way.
      this.getScoreRank(this.ranktype);
    });
  }
  private showRankingListData(): void {
    // Present by now: getScoreRank comes here only once the answer is stored.
    const { vplayers, imyrank, imyscore } = this.told.get(this.ranktype)!;
    this.lblMyRank.text = imyrank > 0 ? String(imyrank) : getTips('norank');
    this.lblMyPower.text = String(imyscore);
    this.powerIcon.picture = this.myPowerIcon.picture = this.powerIconFrames[orderOf(this.ranktype)] ?? null;
    // The leader is looked at first; in an empty ranking nobody is, and the puppet is hidden.
    this.select(vplayers[0] ?? null, 0);
    this.refreshRankRecordDB();
    this.refreshLikes(getZoneID(), getUin());
  }
  private showRows(at?: number): void {
    // Until this list has come, the one before it stays.
    const { vplayers } = this.told.get(this.ranktype) ?? {};
    if (!vplayers) return;
    // The place follows from the order of the answer: the player at index 0 has rank 1.
    const entries = vplayers.map(
      (player, i): RankingEntry => ({ player, rank: i + 1, type: this.ranktype, isSelected: player === this.selected }),
    );
    this.ranks.show(entries, { at });
  }

  /**
   * Makes somebody the one looked at, or nobody with null. The rows are redrawn each time, as
   * their highlight comes from the selection.
   */
  select(player: TScoreRankPlayer | null, at?: number): void {
    const isOther = player !== this.selected;
    this.selected = player;
    this.showRows(at);
    this.body.node.active = player !== null;
    this.classboard.node.active = false;
    this.lblName.text = player?.snick ?? getTips('noplayerside');
    this.lblPower.text = player ? valueText(this.ranktype, player) : '';
    if (!player) return;
    if (this.ranktype === SCORE_RANK_CAREER) this.classboard.setClassLv(player.iplayerclass);
    // Tapping the same player again, as for a like, neither rebuilds the puppet nor cuts off its
    // remark.
    if (!isOther) return;
    this.body.setCharacterID(
      baseIdOf(isOfBeauties(this.ranktype) ? player.ibeautyvisualid : player.igeneralvisualid),
      this.body.node,
    );
    this.hideDialog();
  }

  // ---- likes

  private refreshRankRecordDB(): void {
    this.lblRemainGiveLikeNum.text = String(getProfileDb()?.strankrecorddb?.ifreelikenums ?? 0);
    this.showRows();
  }
  /** How often somebody has been liked stands on their card. */
  private refreshLikes(zone: number, uin: string, done?: () => void): void {
    // A function, so that the count is read after the request has brought it and not before.
    const count = () => getLeagueHotData(zone, uin)?.mhotdata[HOT_DATA_FIGHT_RANK_LIKE];
    const show = () => {
      if (!this.isValid) return;
      // The same person can stand in several stored rankings, each with an object of its own, so
      // all of them are brought up to date. Without a count the old number stays.
      for (const player of [...this.told.values()].flatMap(({ vplayers }) => vplayers))
        if (player.izoneid === zone && player.suid === uin) player.ilikenums = Number(count() ?? player.ilikenums);
      // An id is compared together with its zone, here and above; only the player's own card
      // changes this label.
      if (uin === getUin() && zone === getZoneID()) this.lblAcquireLikeNum.text = count() ?? '0';
      this.showRows();
      done?.();
    };
    reqGetHotData([zoneIDuin(zone, uin)!], show, { waiting: false });
  }
  /**
   * Sends a like for the player of this row. On success the award appears and the remaining likes
   * are redrawn, then the new count is fetched, and the thanks wait for that.
   */
  private giveLike(row: rankinglistitem): void {
    const { izoneid, suid } = row.entry!.player;
    // Keeps a second tap from sending another like while this one is under way; onDone frees the
    // button again.
    row.btnGiveLike.interactable = false;
    const liked = ({ vawardlist }: Won) => {
      showAwardAction(vawardlist);
      this.refreshRankRecordDB();
      this.refreshLikes(izoneid, suid, () => this.showDialog());
    };
    const onDone = () => row.isValid && (row.btnGiveLike.interactable = true);
    ask(cmd.CMD_RANK_LIKE, { ilikezoneid: izoneid, slikeuin: suid }, liked, { onDone });
  }

  /** A word of thanks, which fades again. */
  private showDialog(): void {
    const { nodeDialog } = this;
    // A remark still standing or fading is left alone, so that two sequences don't run on the same
    // node.
    if (nodeDialog.opacity > 0) return;
    const lines = Object.keys(getAllData('beautytalk')).filter((key) => getStringValue('beautytalk', key, 'type') === REMARK);
    const line = pick(lines);
    if (line) this.lblDialogContent.text = getStringValue('beautytalk', line, 'dialogue');
    nodeDialog.opacity = 255;
    // Stands for 5 seconds and fades for 3, which blocks further remarks for about 8.
    nodeDialog.runAction(sequence(delay(5), fadeOut(3)));
  }
  private hideDialog(): void {
    // Without the stop, the old sequence would go on and fade the next remark too early.
    this.nodeDialog.stopAllActions();
    this.nodeDialog.opacity = 0;
  }

  // ---- the menu

  /** The main menu, or the beauties' own below their entry. */
  private showMainMenu(visible: boolean): void {
    const { btnCareerList, btnBattlePowerList, btnBeautyList } = this.menu;
    // The beauties' button is left out here: it stays visible in both menus and only moves.
    btnCareerList!.button.node.active = btnBattlePowerList!.button.node.active = visible;
    btnBeautyList!.button.node.y = visible ? BEAUTY_Y.below : BEAUTY_Y.above;
    this.beautyMenu.active = !visible;
  }
  private openMain(type: number): void {
    const level = getCommConfInt(COMMCONF_CAVE_SPRING_OPEN_LV);
    // Turned away before anything is changed, so the menu and the ranking stay as they were.
    if (type === SCORE_RANK_FIGHT && getCurrentLv() < level) return showToast(getTips('limitlvopen', level));
    this.mainKind = type;
    this.showMainMenu(true);
    this.getScoreRank(type);
  }
  /** From one of the beauties' rankings back to all of them, and from there to the main menu. */
  private openBeauties(): void {
    // Three cases: from the main menu the beauties' list opens; from a single trait, say wit, it
    // stays open and the total is shown; from the total it closes and the main menu returns. The
    // test must come before getScoreRank, which overwrites ranktype.
    this.showMainMenu(this.beautyMenu.active && this.ranktype === SCORE_RANK_BEAUTY_TOTAL);
    this.getScoreRank(SCORE_RANK_BEAUTY_TOTAL);
  }

  protected override readonly taps: Taps = {
    // With the beauties' list open, this leads back to the main ranking seen last; the scene is
    // left only from the main menu.
    btnClose: () => (this.beautyMenu.active ? this.openMain(this.mainKind) : backScene()),
    btnHelp: () => void openPanel(this, 'ranking/rankinglistrewardexplainpanel'),
    btnCareerList: () => this.openMain(SCORE_RANK_CAREER),
    btnBattlePowerList: () => this.openMain(SCORE_RANK_FIGHT),
    btnBeautyList: () => this.openBeauties(),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { target } = event;
    // The tap may hit the row itself or a direct child such as the hand, so the parent is searched
    // too.
    const row = [target, target.parent].map((node) => node?.getComponent(rankinglistitem)).find(Boolean);
    const beauty = beautyKinds.find(({ button }) => button === target.name);
    if (beauty) return this.getScoreRank(beauty.type);
    if (!row) return;
    // A tap on the hand selects the row as well, so the puppet that gives thanks is the one that
    // was liked.
    this.select(row.entry!.player);
    if (target === row.btnGiveLike.node) this.giveLike(row);
  }
}
