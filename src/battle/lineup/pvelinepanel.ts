import type { innerguide } from '../../common/innerguide';
import { getAuraLvl, getTips } from '../../data/configdata';
import { GB_FIGHT_SKIP_TYPE } from '../../data/constants';
import {
  getEmbattleFrame,
  getFightSkipCfg,
  getGeneralDb,
  getOnLineList,
  getTeamGeneralAuraID,
  getUsedEmbattleData,
  isManned,
  isOnlineListChanged,
  setFightSkipCfg,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Label, Node, Point, Sprite, Toggle, TouchEvent } from '../../engine';
import type { petlist } from '../../generals/petlist';
import { reqLineUpGeneralTeam } from '../../net/requestprotocol';
import * as proto from '../../proto';
import { hasJustLearned, Lesson, learn } from '../../shell/lessons';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { meetings } from '../order';
import { rehearseBattle } from '../rehearsal';
import type { embattlepanel } from './embattlepanel';
import { elementOf, type Foe, type foeline } from './foeline';
import { bonusesOf, type Line, openPlaces, PLACE_COLUMNS, PLACES } from './places';
import { pvelinehead } from './pvelinehead';
import type { DragPhase, pvelineitem } from './pvelineitem';
import { askToKeep } from './unsaved';

interface Guided extends PanelOwner {
  readonly guide: innerguide;
}

/** Battles that may be skipped from here; what the player chose last is remembered, except in hunts. */
const skippable: Readonly<Record<number, number | null>> = {
  [proto.LINEUP_GENERAL_TEAM_LEAGUE_FATWA_ATTACK]: null,
  [proto.LINEUP_GENERAL_TEAM_LEAGUE_OVERLORD_ATTACK]: null,
  [proto.LINEUP_GENERAL_TEAM_PRISON]: GB_FIGHT_SKIP_TYPE.PRISON,
  [proto.LINEUP_GENERAL_TEAM_LEAGUE_BATTLE]: GB_FIGHT_SKIP_TYPE.LEAGUE_WAR,
  [proto.LINEUP_GENERAL_CROSS_LADDER_ATTACK]: GB_FIGHT_SKIP_TYPE.HIGHLADDER,
  [proto.LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK]: GB_FIGHT_SKIP_TYPE.CHAMPIONSHIPS,
};
/** Below this grade championship fights have to be watched. */
const SKIP_GRADE = 4;
/** The second move of a finger picks the general up. */
const PICKED_UP = 2;

/** How far the front places, and what stands above them, move to make room for the foe. */
const ROOM = { front: 23, top: 40 };

/** Who fights, and in which formation: generals are tapped or dragged onto up to five places. */
export class pvelinepanel extends panelbase<Guided> {
  generals!: petlist;
  slots!: pvelineitem[];
  toggleSkipFight!: Toggle;
  skipnode!: Node;
  tipslab!: Label;
  powerlab!: Label;
  embattlenode!: Node;
  embattleicon!: Sprite;
  embattlename!: Label;
  headPrefab?: Prefab;
  /** The stage in full height, and with room for the foe above it. */
  stages!: readonly [Node, Node];
  /** On the floor of each stage, one below each place. */
  rings!: readonly (readonly Node[])[];
  frontnode!: Node;
  /** Power and formation. */
  topnode!: Node;
  foe!: foeline;
  private heights: readonly [front: number, top: number] | null = null;

  type = 0;
  isReqSuccess = false;
  /** Kept by the dark-night battlefield. */
  needSendCaveSpringSignUp = false;
  private line: Line = {};
  /** As the line was before the player changed it. */
  private before: Line = {};
  /** How many places may be filled. */
  places = 1;
  private showHp = false;
  private selected: pvelineitem | null = null;
  private onDone: ((skip: boolean) => void) | null = null;
  private friend: proto.THotDataInfo | null = null;
  private guided = false;
  private dragged: { id: number; from: number; moves: number } | null = null;
  private floating: pvelinehead | null = null;

  override onLoad(): void {
    super.onLoad();
    this.node.listen(userEvent.clicklineuphead, ({ data }: { data: proto.TGeneralDb }) => this.choose(data));
    for (const slot of this.slots) {
      slot.setCallBack(this, this.onSlotTapped);
      slot.setMoveCallBack(this, this.moveCallBack);
    }
  }

  override show(
    father: PanelOwner | null,
    type: number = proto.LINEUP_GENERAL_TEAM_PVE,
    category: number = proto.ATTR_CATEGORY_ALL,
    cap?: number,
    tip?: string,
  ): void {
    super.show(father, true, true);
    this.type = type;
    this.selected = null;
    this.isReqSuccess = false;
    this.guided = false;
    this.showHp = type === proto.LINEUP_GENERAL_TEAM_PRISON;
    this.generals.setAttTypeValue(category);
    this.generals.showTabs(category === proto.ATTR_CATEGORY_ALL);
    this.generals.show(false, undefined, this.showHp);
    this.openSlots(cap);
    this.showFoe(null);
    this.tipslab.node.active = Boolean(tip);
    if (tip) this.tipslab.text = tip;
    this.showSkipFightStatus(type in skippable);
    this.readSkip();
    this.loadInfo();
    void rehearseBattle();
  }
  setCallBack(callback: ((skip: boolean) => void) | null | undefined, target?: unknown): void {
    this.onDone = callback?.bind(target) ?? null;
  }

  private openSlots(cap: number | undefined): void {
    const { open, needs } = openPlaces();
    this.places = Math.min(open, cap ?? PLACES);
    this.slots.forEach((slot, i) => {
      for (const node of [slot.node, ...this.rings.map((rings) => rings[i])]) node.active = i < (cap ?? PLACES);
      slot.setLockState(i >= open && needs.length > 0, needs[i]);
    });
  }
  private get usable(): number[] {
    return Array.from({ length: this.places }, (_, i) => i + 1);
  }

  // ---- the line

  /** From what is saved; the ladder's defence begins with the one of another battle. */
  loadInfo(): void {
    const types = [this.type];
    if (this.type === proto.LINEUP_GENERAL_CROSS_LADDER_DEFEND)
      types.push(proto.LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, proto.LINEUP_GENERAL_TEAM_PVE);
    const saved = types.map(getOnLineList).find(Boolean);
    const canGo = (id: number) => !this.showHp || (getGeneralDb(id)?.iprisoncurhp ?? 0) > 0;
    const at = (place: number) => saved?.[place]?.iid ?? 0;
    this.line = Object.fromEntries(this.usable.map((place) => [place, canGo(at(place)) ? at(place) : 0]));
    this.before = { ...this.line };
    this.generals.setOnlineEffect(this.line);
    this.manageOnLine();
  }
  private showPower(): void {
    const scores = this.usable.map((place) => getGeneralDb(this.line[place])?.iscore ?? 0);
    this.powerlab.text = String(Math.trunc(scores.reduce((sum, score) => sum + score, 0)));
  }
  manageOnLine(): void {
    for (const place of this.usable) this.slots[place - 1].setData(place, this.line[place], this.showHp);
    this.showEdges(this.line);
    this.showFormation();
    this.showPower();
  }
  /** Who of this line beats the first foe whom he is likely to meet, and who fears him. */
  private showEdges(line: Line): void {
    const foes = this.foe.node.active ? this.foe.order : [];
    const ours = this.usable.map((place) => {
      const general = getGeneralDb(line[place]);
      return { element: general ? elementOf(general.iid) : 0, strength: general?.iscore ?? 0 };
    });
    const met = meetings(ours, foes);
    for (const [i, { element }] of ours.entries()) {
      const foe = met.find(([place]) => place === i)?.[1] ?? -1;
      this.slots[i].showEdge(element, foes[foe]?.element ?? 0, foe + 1);
    }
  }
  private showFormation(): void {
    const formation = getUsedEmbattleData(this.type);
    if (formation) {
      this.embattlename.text = formation.name;
      this.embattleicon.picture = getEmbattleFrame(formation.aura_id);
    }
    const level = formation?.auraDB && getAuraLvl(Number(formation.aura_id), formation.auraDB.shlvl);
    this.slots.forEach((slot, i) => {
      slot.clearAbilityData();
      const bonuses = bonusesOf(level ? level[PLACE_COLUMNS[i]] : '');
      for (const [k, [type, value]] of bonuses.entries()) slot.setAbilityData(k, type, value);
    });
  }

  /** Into the chosen place, or the first free one. */
  private choose(general: proto.TGeneralDb | null): void {
    if (!general) return;
    if (this.showHp && general.iprisoncurhp <= 0) return showToast(getTips('petdeadtip'));
    if (this.guided || this.bExit) return;
    const id = general.igeneralinsid;
    const free = this.usable.find((place) => !this.line[place]);
    if (Object.values(this.line).includes(id)) return;
    if (!free) return showToast(getTips('linefull'));
    const { selected } = this;
    const place = selected?.bEffClicked && !this.line[selected.getIdx()] ? selected.getIdx() : free;
    this.put(place, id);
  }
  private put(place: number, id: number): void {
    this.line[place] = id;
    this.manageOnLine();
    this.generals.setOnlineEffect(this.line);
  }
  private onSlotTapped(slot: pvelineitem): void {
    // The place chosen before goes dark, also if it is this one: it lights up again by itself, and stays chosen.
    this.selected?.showEffect(false);
    this.selected = slot;
    const place = slot.getIdx();
    if (!this.line[place]) return;
    this.line[place] = 0;
    this.generals.setOnlineEffect(this.line);
    this.showPower();
    this.showEdges(this.line);
  }

  /** Each place is taken by whoever stands at the given one now, counted from 0. The player may still change it. */
  rearrange(from: readonly number[]): void {
    const { line } = this;
    this.line = Object.fromEntries(this.usable.map((place) => [place, line[from[place - 1] + 1]]));
    this.manageOnLine();
  }

  // ---- dragging

  private moveCallBack(slot: pvelineitem, phase: DragPhase, { point, isTap }: TouchEvent): void {
    if (phase === 'touchstart') {
      this.dragged = { id: slot.getPetInsId(), from: slot.getIdx(), moves: 0 };
      return;
    }
    const { dragged } = this;
    if (!dragged) return;
    if (phase === 'touchmove') return this.follow(dragged, point);
    this.dragged = null;
    if (this.floating) this.floating.node.active = false;
    if (!isTap) this.drop(slot, dragged, point);
  }
  /** The line as it would be if the finger were lifted there; null over no other place. */
  private exchanged({ id, from }: { id: number; from: number }, point: Point): Line | null {
    const to = this.usable.find((place) => this.slots[place - 1].node.hits(point));
    return to && to !== from ? { ...this.line, [from]: this.line[to], [to]: id } : null;
  }
  private follow(dragged: { id: number; from: number; moves: number }, point: Point): void {
    dragged.moves++;
    if (dragged.moves < PICKED_UP) return;
    if (!this.floating) {
      const node = this.headPrefab!();
      this.node.addChild(node, PLACES);
      this.floating = node.getComponent(pvelinehead)!;
    }
    if (dragged.moves === PICKED_UP) {
      this.floating.setData(dragged.id);
      if (this.showHp) this.floating.showPrisonLife();
      else this.floating.hideProgress();
    }
    const { x, y } = this.node.toNode(point);
    this.floating.node.active = dragged.moves > PICKED_UP;
    this.floating.node.setPosition(x, y);
    this.showEdges(this.exchanged(dragged, point) ?? this.line);
  }
  /** Back to the others, or in exchange with another place. */
  private drop(slot: pvelineitem, dragged: { from: number; id: number }, point: Point): void {
    if (this.generals.node.hits(point)) return slot.onClickEvent(undefined, true);
    const line = this.exchanged(dragged, point);
    if (!line) return this.showEdges(this.line);
    this.line = line;
    this.manageOnLine();
  }

  // ---- saving

  /** `then` runs once the server has the line as it is now; `unchanged` when it had it already. */
  private save(then: () => void, unchanged: () => void): void {
    if (!this.usable.some((place) => this.line[place])) return showToast(getTips('lineempty'));
    const formation = getTeamGeneralAuraID(this.type);
    const saved = () => {
      this.noteSkill();
      then();
    };
    if (isOnlineListChanged(this.type, this.line, formation)) reqLineUpGeneralTeam(this.type, this.line, formation, saved);
    else unchanged();
  }
  /** Whoever has found a free place for somebody without being led here finds the next ones, too. */
  private noteSkill(): void {
    const count = (line: Line) => this.usable.filter((place) => line[place]).length;
    const isOwnIdea = this.type === proto.LINEUP_GENERAL_TEAM_PVE && !hasJustLearned();
    if (isOwnIdea && count(this.line) > count(this.before)) learn(Lesson.fillPlace);
  }
  private succeed(): void {
    if (this.guided) this.father?.guide.goOn();
    this.guided = false;
    this.isReqSuccess = true;
    this.hide();
  }
  reqChangeLine(): void {
    const saved = () => {
      showToast(getTips('changelinesuccess'));
      this.loadInfo();
      this.succeed();
    };
    this.save(saved, () => this.succeed());
  }
  private confirm(): void {
    const skip = Number(this.toggleSkipFight.checked);
    const contest = skippable[this.type];
    if (this.isChampionship && !getUserDb('championShipsRoleDb')) return;
    if (contest && (!this.isChampionship || this.mayskip)) setFightSkipCfg(contest, skip);
    this.reqChangeLine();
  }
  private openFormations(): void {
    const open = () => void openPanel<embattlepanel>(this, 'common/embattlepanel', this.type, this);
    this.save(open, open);
  }

  override hide(): void {
    if (this.bExit) return;
    const { type, isReqSuccess: done } = this;
    for (const place of this.usable) this.line[place] = 0;
    if (type === proto.LINEUP_GENERAL_TEAM_FRIEND_PK && done) postEvent(userEvent.friendPk, this.friend);
    if (type === proto.LINEUP_GENERAL_TEAM_PVE || (type === proto.LINEUP_GENERAL_TEAM_GHOST_VALLEY && done))
      postEvent(userEvent.refreshLineupRedPoint);
    super.hide(true);
  }
  /** Whoever waits for the line-up hears of it once nothing covers the scene any more. */
  override removePanel(): void {
    super.removePanel();
    if (this.isReqSuccess) this.onDone?.(this.toggleSkipFight.checked);
  }

  // ---- what openers set

  /** Against whom the player lines up, if it is known and anybody is left. */
  showFoe(known: Foe | null): void {
    const { stages, frontnode, topnode } = this;
    const foe = known && ('suin' in known || known.length) ? known : null;
    this.heights ??= [frontnode.y, topnode.y];
    const [front, top] = this.heights;
    for (const [i, stage] of stages.entries()) stage.active = Boolean(i) === Boolean(foe);
    frontnode.y = foe ? front - ROOM.front : front;
    topnode.y = foe ? top - ROOM.top : top;
    this.foe.node.active = foe !== null;
    if (foe) this.foe.show(foe, this.type, () => this.showEdges(this.line));
    else this.showEdges(this.line);
  }
  setSkipFightStatus(checked: boolean, enabled: boolean): void {
    this.toggleSkipFight.checked = checked;
    this.toggleSkipFight.interactable = enabled;
    this.toggleSkipFight.node.opacity = enabled ? 255 : 140;
  }
  showSkipFightStatus(visible: boolean): void {
    this.skipnode.active = visible;
  }
  showEmbattleNode(visible: boolean): void {
    this.embattlenode.active = visible;
  }
  setFriendPKHotData(friend: proto.THotDataInfo | null | undefined): void {
    if (friend) this.friend = friend;
  }
  private get mayskip(): boolean {
    return (getUserDb('championShipsRoleDb')?.igradelvl ?? 0) >= SKIP_GRADE;
  }
  private get isChampionship(): boolean {
    return this.type === proto.LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK;
  }
  /** Whoever has never chosen watches his fights, and skips those of the championships. */
  private readSkip(): void {
    const contest = skippable[this.type];
    if (!contest) return;
    const skips = (getFightSkipCfg(contest) ?? Number(this.isChampionship)) === 1;
    this.setSkipFightStatus(skips && (!this.isChampionship || this.mayskip), true);
  }
  private onSkipTapped(): void {
    if (!this.isChampionship || this.mayskip) return;
    if (!getUserDb('championShipsRoleDb')) return;
    showToast(getTips('openskiptip'));
    this.toggleSkipFight.checked = false;
  }

  // ---- the guide's hand

  setIsNewGuide(guided: boolean): void {
    this.guided = guided;
  }
  newGuideSelectPetOpe(index: number): void {
    const general = this.generals.getGeneral(index);
    if (general && index < this.places && !this.line[index + 1]) this.put(index + 1, general.igeneralinsid);
  }
  newGuideSelectPetAgainOpe(index: number): void {
    const general = this.generals.getGeneral(index);
    const free = this.usable.find((place) => !this.line[place]);
    if (general && free) this.put(free, general.igeneralinsid);
  }
  /** Everybody steps back, so that whoever is chosen next stands in front. */
  makeRoomInFront(): void {
    if (this.line[this.places]) return;
    for (let place = this.places; place > 1; place--) this.line[place] = this.line[place - 1];
    this.line[1] = 0;
    this.before = { ...this.line };
    this.manageOnLine();
  }
  /** The strongest go to all free places. */
  fill(): void {
    for (const i of this.usable.keys()) this.choose(this.generals.getGeneral(i));
  }
  newGuideHideOpe(): void {
    this.confirm();
  }

  protected override readonly taps: Taps = {
    okbtn: () => this.confirm(),
    linebtn: () => this.openFormations(),
    embattlepanelitem: () => this.openFormations(),
    btnclose: () => this.leave(),
  };
  override onBtnClick(event: ClickEvent): void {
    if (this.bExit) return;
    super.onBtnClick(event);
    if (event.target === this.toggleSkipFight.node) this.onSkipTapped();
  }
  private leave(): void {
    const needed = this.type === proto.LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND && !isManned(this.type);
    // Nobody leaves the battlefield without guards. Saving them may have been refused before, so it is tried again.
    if (needed) return this.reqChangeLine();
    const isChanged = this.usable.some((place) => this.line[place] !== this.before[place]);
    const isEmpty = this.usable.every((place) => !this.line[place]);
    if (!isChanged || isEmpty) return this.hide();
    void askToKeep(
      this.father,
      () => this.keep(),
      () => this.hide(),
    );
  }
  /** Saves the line without the fight that confirming it may begin. */
  private keep(): void {
    const leave = () => this.hide();
    this.save(() => {
      showToast(getTips('changelinesuccess'));
      leave();
    }, leave);
  }
}
