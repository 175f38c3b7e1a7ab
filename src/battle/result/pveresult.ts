/*
 * Shows how a battle has ended and decides where the player goes next. First show stores the
 * outcome, the owner and the drops; the verdict and the lower part are then laid out from these
 * fields. While the verdict plays, taps merely speed up time. Its end calls finish, and a second
 * later showHint opens the way on, unless a card still has to be turned. goOn then gives control
 * to the owner, or hides the panel where the owner has no fightOver. The verdict's node and the
 * cards are kept between results, so show has to set every visible part anew.
 */
import { hasNext } from '../../campaign/instances/ladder';
import { type FightHost, reqFight } from '../../campaign/level/fightlaunch';
import { getMaxExp, getNumberValue, getStringValue, getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import {
  ableToEnterEquip,
  getFBInfo,
  getGuideValue,
  getProfileDb,
  getPveCurrentLevelData,
  mirror,
  ownBeauties,
  setGuideValue,
} from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { GXMusic } from '../../data/gxmusic';
import { getUserDb, setUserDb } from '../../data/userdata';
import {
  Button,
  type ButtonState,
  type ClickEvent,
  ClipPlayer,
  type Component,
  fadeTo,
  type Label,
  type Node,
  type Picture,
  repeat,
  sequence,
  stage,
} from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, ITEMID_MONEY, LINEUP_GENERAL_TEAM_PVE, PK_RET_WIN, type TCommAward } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { uncoverPrice } from '../../shell/habit';
import { audiomanager } from '../../shell/music';
import { showScene } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import { shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { progressbar } from '../../shell/widgets/progressbar';
import { monsterFoes } from '../lineup/foeline';
import { type Advice, advice } from './advice';
import { championshipLines, type Line, nightPeakLines, worldBossLines } from './contestlines';
import { type resultduel, wasAttacked } from './resultduel';
import { playVerdict } from './verdict';

const { Pve, PveFB, PveChaseKill, PvpDark, PvpNight, PvpFriend, PvpComm, PvpChampionships } = FightType;
/** Two players face each other. */
const duels: readonly number[] = [
  PvpDark,
  FightType.Pvp,
  FightType.PvePlayer,
  FightType.PvpMarray,
  PvpNight,
  PvpFriend,
  PvpComm,
  PvpChampionships,
];
/** Contests that count something else than victories. */
const counts: Readonly<Partial<Record<number, () => Line[]>>> = {
  [PvpNight]: nightPeakLines,
  [PvpChampionships]: championshipLines,
  [FightType.PveWorldBoss]: worldBossLines,
};
/** Fights that bring no items. */
const withoutDrops: readonly number[] = [FightType.PveYL, FightType.PvpMarray, PvpNight, PvpFriend, PvpComm, PvpChampionships];
/** Fights that are free some times a day: the price of the next one may lie below the result. */
const withFreeTries: readonly number[] = [PveFB, PvpDark, FightType.Pvp, FightType.PveLeagueInstance];
/**
 * fightAgain never takes one of these as the scene to return to, or leaving the repeated fight
 * would lead back into a fight.
 */
const battles = ['FightScene', 'MutiFightScene'];
/**
 * Seconds for which the verdict stands without the lower part.
 */
const REVEAL = 1.2;
const LATE = 3;
/** Seconds in which nobody has read what a fight has brought: taps then were meant for the fight. */
const READING = 1;
/**
 * Factor for stage.timeScale after a tap during the verdict; finish, goOn and onDisable set it
 * back to 1.
 */
const FAST = 3;
const CELL = 0.8;
/**
 * The two buttons stand at -120 and 120. In campaign chapters below 5 a defeat offers fewer ways
 * to grow.
 */
const [APART, EARLY_CHAPTERS] = [120, 5];
/**
 * Names both the prefab's file and the component looked up in it, so the two have to change
 * together.
 */
const DARK_AWARD = 'darknightbattlefieldrandomawardpanel';
/**
 * Distances between neighbours in a centred row: ways to grow, and pieces of advice.
 */
const [WAYS_APART, ADVICE_APART] = [134, 556];
/**
 * An advice leads to this scene without noting a way back; the other scenes go through growAt.
 */
const MAP = 'PveMainScene';
/** Size of a verdict that hangs higher than others, so that it keeps its rim. */
const HIGH_UP = 0.92;

/**
 * Whatever opened the result. Every hook is optional, and where one is missing the panel falls
 * back on hiding itself, on starting the fight scene, or on doing nothing.
 */
interface Owner extends PanelOwner {
  fightOver?(): void;
  fightAgain?(): void;
  isFightAgain?(): boolean;
  showFirstFailGuide?(): void;
}
/** Three covered cards, of which one is turned after every fight on the dark battlefield. */
interface AwardChooser extends Component {
  /**
   * Target and function are handed over separately, so the function arrives unbound and needs the
   * target as its this.
   */
  setCallBack(target: unknown, onChosen: () => void): void;
  show(holder: Node, scale: number): void;
  /**
   * False holds the player back in awardPending; before the cards are loaded nothing does.
   */
  isSelectedAward(): boolean;
}
/** What an instance's battle was entered with. */
interface InstanceFight {
  readonly fighttype?: number;
  readonly fbType?: number;
  readonly curLevel?: number;
}

/**
 * Applies to one call of show: whatever is left out falls back to its default, so nothing carries
 * over from the result before.
 */
export interface ResultOptions {
  readonly hidePlayAgain?: boolean;
  /** In place of what the two buttons do by themselves. */
  readonly leftAction?: (() => void) | null;
  /**
   * Runs after the panel has been hidden. For instances it also keeps the button alive when no
   * further level is open.
   */
  readonly rightAction?: (() => void) | null;
  /** Everything was won twice. */
  readonly bonus?: boolean;
}

/** How a battle has ended: the verdict, what it has brought, and where to go from here. A tap anywhere goes on. */
export class pveresult extends panelbase {
  /** Holds the verdict. */
  aniNode!: Node;
  playerpart!: Node;
  exppart!: Node;
  /** Experience and coins of a campaign level. */
  gains!: Node;
  duel!: resultduel;
  levelbar!: progressbar;
  lvlab!: Label;
  explab!: Label;
  coinlab!: Label;
  resultwinnode!: Node;
  resultfailnode!: Node;
  contestnode!: Node;
  /** Captions and values of a contest, in pairs. */
  contestlabs!: Label[];
  tipslab!: Label;
  /** What would help after a lost level, in place of the caption; each leads there. */
  advices!: readonly Button[];
  awardlist!: listview;
  awardroot!: Node;
  growth!: Node;
  hurtlistbtn!: Node;
  fightagainbtn!: Node;
  /** Statistics and again; for instances back and onwards. */
  captions!: readonly [Label, Label];
  /** What "again" looks like, and what "onwards" does: for instances it is the way to go. */
  faces!: readonly Partial<Record<ButtonState, Picture>>[];
  /** The way on, below the hint. */
  goonbtn!: Node;
  hintlab!: Label;
  doubleNode!: Node;
  clickarea!: Node;

  private owner: Owner | null = null;
  /**
   * Runs parallel to the advice buttons: advice0 follows the first entry, advice1 the second.
   */
  private hints: readonly Advice[] = [];
  private fighttype: number = Pve;
  private won = false;
  private leftAction: (() => void) | null = null;
  private rightAction: (() => void) | null = null;
  /**
   * Read once in show, before anything is laid out; the caption, the section and the list all
   * depend on the same array.
   */
  private drops: readonly TCommAward[] = [];
  /**
   * True from show until finish. Meanwhile taps and buttons hurry the verdict and do nothing else.
   */
  private playing = false;
  /**
   * Stays null until the prefab has loaded, and is then used again for later results.
   */
  private ani: ClipPlayer | null = null;
  /**
   * Survives into later results, even of other fights; hence showWays hides it and awardPending
   * asks offersCards first.
   */
  private chooser: AwardChooser | null = null;

  override onLoad(): void {
    super.onLoad();
    this.hintlab.text = getTips('click_anywhere_to_continue');
    this.clickarea.listen('touchend', this.goOn, this);
  }

  override show(
    father: PanelOwner | null,
    fightType: number = Pve,
    result: number | null = 0,
    { hidePlayAgain = false, leftAction = null, rightAction = null, bonus = false }: ResultOptions = {},
  ): void {
    // Timers of the last result may still be running.
    this.unscheduleAll();
    // The fields below are set after this call, so nothing that panelbase does in it may rely on
    // the new outcome.
    super.show(father, true, true);
    // Reports tell how it ended for the attacker.
    const won = (result === PK_RET_WIN) !== (fightType === PvpDark && wasAttacked());
    // The getters isDuel, isAgain and offersCards read these fields, so everything from here on
    // sees the new fight and not the last one.
    Object.assign(this, { owner: father, fighttype: fightType, won, leftAction, rightAction });
    // Has to be set before the cards are laid out, because openCards calls showHint, which would
    // otherwise judge by the state of the last result.
    this.playing = true;
    this.hintlab.node.active = this.goonbtn.active = false;
    audiomanager.playSound(this.won ? GXMusic.FIGHT_WIN : GXMusic.FIGHT_LOSE, false, 1);
    this.drops = this.readDrops();
    this.playVerdict();
    this.fillLowerPart();
    // Only a lost campaign level gets advice; everywhere else the empty list hides the advice
    // buttons. It precedes the caption, which gives way to the hints.
    this.showAdvice(fightType === Pve && !this.won && !this.atBeautyLevel ? advice() : []);
    const section = this.chooseSection();
    this.tipslab.text = this.offersCards ? getTips('selectonetip') + getTips('awardtitle') : getTips(this.tipKey());
    // If nothing but honour was won, there is no list that would need a caption.
    this.tipslab.node.active = !this.hints.length && (section !== this.resultwinnode || this.drops.length > 0);
    this.layButtons(hidePlayAgain);
    this.doubleNode.active = bonus;
    const part = this.isDuel ? this.playerpart : this.exppart;
    // These are hidden by opacity and not by active, since active already tells which of them
    // belong to this result.
    const late = [part, section, ...this.advices.map(({ node }) => node)];
    for (const node of late) node.opacity = 0;
    this.scheduleOnce(() => {
      for (const node of late) node.opacity = 255;
    }, REVEAL);
  }
  /** However it goes, and be it with its scene. */
  override onDisable(): void {
    // The time scale belongs to the whole stage. If the panel goes while a tap has sped it up, the
    // next scene would run three times too fast.
    stage.timeScale = 1;
    if (withFreeTries.includes(this.fighttype)) uncoverPrice();
  }

  private get isDuel(): boolean {
    return duels.includes(this.fighttype);
  }
  private get atBeautyLevel(): boolean {
    // Told by the scene, not by the fight type: such a level also runs under the type Pve and
    // differs in advice, buttons and ways to grow.
    return stage.sceneName === 'FightBeautyScene';
  }
  /** What a battle has brought is shown once, however often it is watched. */
  private get isAgain(): boolean {
    return this.owner?.isFightAgain?.() ?? false;
  }
  private get offersCards(): boolean {
    return this.fighttype === PvpDark && (getUserDb('randcommawardList')?.length ?? 0) > 0;
  }
  private readDrops(): readonly TCommAward[] {
    // The lists in the user data may still hold what another fight has left, so fights without
    // items must not look at them.
    if (withoutDrops.includes(this.fighttype) || this.isAgain) return [];
    // A campaign level keeps its awards in its own record, all other fights share one list. Either
    // may be missing, which counts as no drops.
    const drops = this.fighttype === Pve ? getUserDb('pveLevelOut')?.vawardlist : getUserDb('commawardList');
    return drops ?? [];
  }
  private tipKey(): string {
    const { fighttype: type, won } = this;
    if (counts[type]) return 'fightbalance';
    const bySide = type === Pve || type === PvpFriend || type === PveChaseKill;
    // A won campaign level, friendly fight or chase speaks of awards even without drops. Elsewhere
    // the drops decide, so a lost fight that still brought something does too, except in the
    // campaign.
    return (bySide && won) || (this.drops.length > 0 && type !== Pve) ? 'getawardtip' : 'upgradewaytip';
  }

  // ---- the verdict

  private playVerdict(): void {
    if (!this.ani) {
      // If the prefab is not there yet, the callback enters this method again once it has loaded,
      // provided the panel is still showing.
      const node = resmanager.loadPrefab(
        'effect/scene/fightresult',
        () => this.isValid && this.isShowing() && this.playVerdict(),
      )?.();
      this.ani = node?.getComponent(ClipPlayer) ?? null;
      // If the verdict's animation loads too slowly, the result goes on without it.
      if (!node || !this.ani) return this.scheduleOnce(() => this.ani || this.finish(), LATE);
      this.aniNode.addChild(node);
    }
    const { ani } = this;
    ani.node.y = this.isDuel ? 0 : this.fighttype === Pve ? -20 : -40;
    ani.node.scale = this.isDuel ? HIGH_UP : 1;
    ani.onFinished = (clip) => {
      // The third clip follows the verdict of a victory. Without this return its end would call
      // finish again and start it over and over.
      if (clip === 'fightresult03') return;
      this.finish();
      if (this.won) ani.play('fightresult03');
    };
    // Calls the imported function, not this method. Outside a beauty level the last argument is
    // undefined rather than false, which leaves that choice to the function.
    playVerdict(ani, this.won, this.atBeautyLevel || undefined);
  }
  private finish(): void {
    this.playing = false;
    stage.timeScale = 1;
    // goOn ignores taps until the hint is active, so this delay is what protects the result from
    // taps that were meant for the fight.
    this.scheduleOnce(() => this.showHint(), READING);
  }
  /** A card has to be turned before the player goes on. */
  private get awardPending(): boolean {
    // Compares with false on purpose: while the chooser is missing the expression is undefined,
    // and a prefab that never loads cannot lock the player in.
    return this.offersCards && this.chooser?.isSelectedAward() === false;
  }
  /**
   * Called when the reading time is over, when the cards are laid out and when one is turned. It
   * checks the state itself, so it may come too early and then hides the hint.
   */
  private showHint(): void {
    const { node } = this.hintlab;
    node.active = !this.playing && !this.awardPending;
    // Instances have their own button for the way back, so the extra one stays away there.
    this.goonbtn.active = node.active && this.fighttype !== PveFB;
    if (!node.active) return;
    node.opacity = 255;
    // Stops the endless pulse of an earlier call, or two of them would work on the same opacity.
    node.stopAllActions();
    node.runAction(repeat(sequence(fadeTo(1, 190), fadeTo(1, 255))));
  }

  // ---- what stands below it

  private fillLowerPart(): void {
    const { isDuel, fighttype } = this;
    this.playerpart.active = isDuel;
    this.exppart.active = !isDuel;
    this.gains.active = fighttype === Pve;
    if (isDuel) this.duel.show({ own: fighttype !== PvpComm, dark: fighttype === PvpDark, won: this.won });
    else if (fighttype === Pve) this.showGains();
  }
  private showGains(): void {
    const { iexp = 0, shlvl = 1 } = getProfileDb() ?? {};
    this.levelbar.setMaxAndCurrent(Number(getMaxExp(shlvl)) || 0, iexp);
    this.lvlab.text = getTips('lvtips', shlvl);
    // Null for a defeat or a repeated view, so that both show +0 although the record of the last
    // won level may still exist.
    const out = this.won && !this.isAgain ? getUserDb('pveLevelOut') : null;
    // Chapter and level form one key: chapter 3, level 4 is row 3004.
    const exp = out ? getNumberValue('pvelevel', 1000 * out.imapid + out.ilvl, 'user_exp') : 0;
    const coins = (out?.vawardlist ?? []).reduce(
      (sum, { iawardid, iawardnums }) => sum + (iawardid === ITEMID_MONEY ? iawardnums : 0),
      0,
    );
    this.explab.text = `+${exp}`;
    this.coinlab.text = `+${coins}`;
  }

  /** Awards, lines of a contest, or ways to grow stronger; in place of these the cards of the dark battlefield. */
  private chooseSection(): Node {
    const { fighttype: type, won } = this;
    const contest = counts[type];
    const gained = won || this.drops.length > 0;
    // Contest lines go before cards, and cards before awards. A lost fight that brought drops
    // still counts as gained and shows them.
    const awarded = !contest && !this.offersCards && gained;
    const section = contest ? this.contestnode : awarded ? this.resultwinnode : this.resultfailnode;
    // Exactly one of the three is active. Cards and ways to grow share resultfailnode, where
    // offerDarkAward and showWays switch between them.
    for (const node of [this.contestnode, this.resultwinnode, this.resultfailnode]) node.active = node === section;
    this.aniNode.y = contest || gained || type === PvpFriend ? 30 : 0;
    if (contest) this.writeLines(contest());
    else if (awarded) this.showAwards();
    else if (this.offersCards) this.offerDarkAward();
    else this.showWays();
    // An automatic night fight goes on after two seconds without a tap. The next show cancels the
    // timer through unscheduleAll.
    if (type === PvpNight && mirror.bnightpeakfightauto) this.scheduleOnce(() => this.owner?.fightOver?.(), 2);
    return section;
  }
  private writeLines(lines: readonly Line[]): void {
    for (let i = 0; i < this.contestlabs.length; i += 2) {
      const line = lines[i / 2];
      const [caption, value] = this.contestlabs.slice(i, i + 2);
      caption.node.active = value.node.active = Boolean(line);
      if (!line) continue;
      caption.text = line[0];
      if (line[1] !== null) value.text = line[1];
    }
  }
  private showAwards(): void {
    this.awardlist.show(this.drops, { at: 0, scale: CELL, staggered: true });
    const width = this.awardlist.getItemsSpace(this.drops.length);
    // Centres a short list by shifting it half the free room: 200 of items in a width of 600 start
    // at 200. A list that is too long starts at 0.
    this.awardroot.x = Math.max(0, (this.awardroot.width - width) / 2);
  }
  private showWays(): void {
    const isLevel = this.fighttype === Pve;
    const early = isLevel && getPveCurrentLevelData().chapter < EARLY_CHAPTERS;
    // At a beauty level just one way is left. Otherwise the line-up is for campaign levels, petbtn
    // is there in any case, and the rest wait until the early chapters are over.
    const isShown = (name: string) => {
      if (this.atBeautyLevel) return name === 'beautybtn';
      return name === 'linebtn' ? isLevel : name === 'petbtn' || !early;
    };
    this.growth.active = true;
    if (this.chooser) this.chooser.node.active = false;
    for (const node of this.growth.children) node.active = isShown(node.name);
    const shown = this.growth.children.filter(({ active }) => active);
    // Centres the visible ones around 0: three stand at -134, 0 and 134, two at -67 and 67.
    for (const [i, node] of shown.entries()) node.x = WAYS_APART * (i - (shown.length - 1) / 2);
    if (this.atBeautyLevel) this.leadAfterDefeat();
  }
  private leadAfterDefeat(): void {
    if (getProfileDb()!.shlvl > Number(WAKE_GUIDE_KEY.GUIDE_MAX_LV) || getGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_BEAUTY_FAIL))
      return;
    // Leaves before the flag is set, so an owner that cannot show the guide does not use up its
    // single showing.
    if (!this.owner?.showFirstFailGuide) return;
    setGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_BEAUTY_FAIL, true);
    this.scheduleOnce(() => this.owner?.showFirstFailGuide?.(), 1);
  }

  private offerDarkAward(): void {
    this.growth.active = false;
    if (this.chooser) return this.openCards(this.chooser);
    resmanager.loadPrefabAsyn(`darknightbattlefield/${DARK_AWARD}`, (build) => {
      // The prefab may arrive when the panel is gone or already shows another kind of fight, where
      // cards have no place.
      if (!this.isValid || this.fighttype !== PvpDark) return;
      const chooser = build().getComponent<AwardChooser>(DARK_AWARD);
      if (!chooser) return;
      this.chooser = chooser;
      this.resultfailnode.addChild(chooser.node);
      chooser.setCallBack(this, this.showHint);
      this.openCards(chooser);
    });
  }
  private openCards(chooser: AwardChooser): void {
    chooser.node.active = true;
    chooser.show(this.resultfailnode, 0.6);
    // Laying out the cards makes an award pending, so this call takes the hint away until one is
    // turned.
    this.showHint();
  }

  // ---- buttons

  private layButtons(hidePlayAgain: boolean): void {
    const instance = this.fighttype === PveFB;
    // An unknown answer counts as yes, so the button then promises the next level.
    const onwards = getUserDb('fbhasnext') ?? true;
    // Matters for instances alone. A defeat gives 0, and so does a last level, unless a
    // rightAction can do something else with the remaining tries.
    const tries = this.won && (onwards || this.rightAction) ? (getUserDb('fbremaintimes') ?? 0) : 0;
    const again = !hidePlayAgain && (!instance || tries > 0);
    const shown = !this.atBeautyLevel;
    this.hurtlistbtn.active = shown;
    this.fightagainbtn.active = shown && again;
    // Without a partner the left button moves to the middle.
    this.hurtlistbtn.x = again ? -APART : 0;
    this.fightagainbtn.x = APART;
    const button = this.fightagainbtn.getComponent(Button)!;
    button.pictures = this.faces[instance ? 1 : 0];
    button.sprite!.picture = button.pictures.normal!;
    const [left, right] = this.captions;
    left.text = instance ? '返回' : '统计';
    // With no new level left, one that is won brings its awards once more.
    right.text = !instance ? '重看' : onwards ? '下一关' : '再来一次';
  }

  private goOn(): void {
    if (this.playing) {
      stage.timeScale = FAST;
      return;
    }
    // The cards blink twice within a second to show what is still to be done, and the tap has no
    // other effect.
    if (this.chooser && this.awardPending) {
      const blink = [fadeTo(0.25, 80), fadeTo(0.25, 255)];
      this.chooser.node.runAction(sequence(...blink, ...blink));
      return;
    }
    if (!this.hintlab.node.active) return;
    stage.timeScale = 1;
    if (this.owner?.fightOver) this.owner.fightOver();
    else this.hide();
  }

  /**
   * Keyed by the names of the nodes. onBtnClick lets them through only after the verdict has
   * ended.
   */
  protected override readonly taps: Taps = {
    goonbtn: () => this.goOn(),
    fightagainbtn: () => this.fightAgain(),
    hurtlistbtn: () => this.showStatistics(),
    advice0: () => this.follow(this.hints[0]),
    advice1: () => this.follow(this.hints[1]),
    equipbtn: () => ableToEnterEquip(true) && this.growAt('PetMainScene', { wakeguide: false, gotoequip: true }),
    petbtn: () => this.growAt('PetMainScene', { wakeguide: false }),
    linebtn: () => this.lineUp(),
    groupbtn: () => this.growAt('WantedScene'),
    beautybtn: () => (ownBeauties().length ? this.growAt('BeautyHouseScene') : showToast(getTips('nobeauty'))),
  };
  override onBtnClick(event: ClickEvent): void {
    if (this.playing) stage.timeScale = FAST;
    else super.onBtnClick(event);
  }
  private showAdvice(hints: readonly Advice[]): void {
    this.hints = hints;
    for (const [i, { node }] of this.advices.entries()) {
      node.active = i < hints.length;
      // One advice stands at 0, two stand at -278 and 278.
      node.x = ADVICE_APART * (i - (hints.length - 1) / 2);
      if (node.active) setButtonString(node, hints[i].text);
    }
  }
  private follow({ way, from }: Advice): void {
    if (!way) return void this.lineUp(from);
    const [scene, data] = way;
    // The advice's own data comes last in the other branch, so it can turn the wake guide on
    // again.
    if (scene === MAP) showScene(MAP, { data }, true);
    else this.growAt(scene, { wakeguide: false, ...data });
  }
  /** Whoever has lost chooses his order against those whom he now knows, and tries again at once. An advised one stands there. */
  private async lineUp(from?: readonly number[]): Promise<void> {
    const { owner } = this;
    const { chapter, level } = getPveCurrentLevelData();
    // The foes are looked up before the wait, so they belong to the level just lost; chapter 3,
    // level 4 reads row 3004.
    const foes = monsterFoes(getStringValue('pvelevel', 1000 * chapter + level, 'monster'));
    const again = () => reqFight(owner as FightHost);
    const tip = getTips(from ? 'lineupadvised' : 'lineupagain');
    const panel = await commpanelmanager.showPveLinePanel(owner, LINEUP_GENERAL_TEAM_PVE, again, undefined, undefined, tip);
    panel?.showFoe(foes);
    if (from) panel?.rearrange(from);
  }
  /** From there the way leads back to where the player fought from. */
  private growAt(scene: string, data?: object): void {
    const { enable, fromscene } = shell.SceneData;
    // The noted scene counts only while the record is enabled; otherwise the way back leads to
    // MainScene.
    showScene(scene, { usefromscene: true, fromscene: (enable && fromscene) || 'MainScene', data });
  }
  private showStatistics(): void {
    if (this.leftAction) return this.leftAction();
    // For an instance this same button is the way back, hence the two lines that follow do what
    // goOn does at its end.
    if (this.fighttype !== PveFB) return void openPanel(this, 'pve/pveresultdamagepanel');
    if (this.owner?.fightOver) this.owner.fightOver();
    else this.hide();
  }
  private fightAgain(): void {
    const { SceneData: record } = shell;
    // An instance entered from the campaign map goes straight on to the next level; one entered
    // from elsewhere is repeated or left to its owner.
    const isOnwards = record.enable && record.fromscene === 'PveMainScene' && this.fighttype === PveFB;
    // Without a yes from the server the result is the only way out.
    if (isOnwards && !this.rightAction) return this.reqFBChallenge();
    // Hidden first, so that whatever follows does not open below this result.
    this.hide();
    if (this.rightAction) return this.rightAction();
    if (this.owner?.fightAgain) return this.owner.fightAgain();
    let { fromscene } = record;
    if (!fromscene || battles.includes(fromscene))
      fromscene = record.scene && !battles.includes(record.scene) ? record.scene : 'MainScene';
    // The old data is copied before the two additions, so the record itself stays as it was.
    const data = { ...(record.data as object | null), fighttype: this.fighttype, again: true };
    showScene('FightScene', { fromscene, type: record.type, data }, true);
  }

  /** On to the next level of the instance. */
  reqFBChallenge(): void {
    if ((getUserDb('fbremaintimes') ?? 0) <= 0) return showToast(getTips('countnotenough'));
    const { fbType = 0, curLevel = 0 } = (shell.SceneData.data ?? {}) as InstanceFight;
    // Read before the question is sent, so the way back is that of this fight whatever the record
    // says when the answer comes.
    const { fromscene } = shell.SceneData;
    const level = curLevel + 1;
    ask(cmd.CMD_INSTANCE_CHALLENGE, { itype: fbType, ilvl: level }, () => {
      const instance = getFBInfo(fbType);
      // Brings the remaining tries up to date before the next fight, as layButtons reads them when
      // that one ends.
      if (instance) setUserDb('fbremaintimes', instance.istillfreetimes + instance.istillpktimes);
      // Asks about the level now being entered: after curLevel 3 this is level 4, and the stored
      // answer tells whether its result may offer another.
      setUserDb('fbhasnext', hasNext(fbType, level));
      const data = { fighttype: PveFB, fbType, curLevel: level };
      showScene('FightScene', { fromscene, type: 1, result: fbType, data }, true);
    });
  }
}
