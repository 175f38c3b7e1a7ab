/*
 * Shows one of three league buildings at a time and lets officers start its upgrade. Choosing a
 * toggle stores the building, paints what the client already knows and then fetches the league,
 * whose answer paints again. `refresh` fills in everything that depends on levels and stock, while
 * `update` follows the clock for the countdown and the builders. Both read the building's record
 * through `built`, so `building` must be set before either runs.
 */
import { getLeagueBuilding, getNumberValue, getTips } from '../data/configdata';
import { getIdentityInLeague, getServerTime } from '../data/datamanager';
import { Reminder } from '../data/reminder';
import { getCountDownTime } from '../data/times';
import { getUserDb } from '../data/userdata';
import type { Button, ClickEvent, Label, Node, Picture, Sprite, Toggle } from '../engine';
import { ask, whenOvertaken } from '../net/ask';
import { reqLeagueMine } from '../net/requestprotocol';
import {
  ParamWrapper_SORP as cmd,
  LEAGUE_MAINCITY_BUILDING,
  LEAGUE_NORMAL_PLAYER,
  LEAGUE_SKILL_BUILDING,
  LEAGUE_TASK_BUILDING,
} from '../proto';
import { setButtonString } from '../shell/nodes';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { roomAt } from './terms';

const HALL = LEAGUE_MAINCITY_BUILDING;
const LACKING = '#C92F2A';
const ENOUGH = '#3E2415';

/**
 * Undefined when the table has no such level; callers then fall back to 0.
 */
const rowAt = (building: number, level: number) => getLeagueBuilding(building).find((row) => Number(row.building_lv) === level);
const lv = (level: number) => getTips('lvtips', level);

/** What each building gives at a level, line by line. */
const gifts: Readonly<Record<number, readonly (readonly [tip: string, value: (level: number) => string])[]>> = {
  [HALL]: [
    ['leaguememberuplimit', (level) => getTips('membernum', roomAt(level))],
    ['anotherbuildingleveluplimit', lv],
  ],
  [LEAGUE_TASK_BUILDING]: [
    ['missioncount', (level) => getTips('numge', Number(rowAt(LEAGUE_TASK_BUILDING, level)?.can_val2 ?? 0))],
    ['highstarlevelmissionrateup', () => ''],
  ],
  [LEAGUE_SKILL_BUILDING]: [['skillleveluplimit', (level) => lv(Number(rowAt(LEAGUE_SKILL_BUILDING, level)?.can_val ?? 0))]],
};

/** The league's three buildings: what they give, what the next level asks for, and until when it is built. */
export class leagueupbuildingpanel extends panelbase {
  toggles!: { readonly [building: number]: Toggle };
  house!: Sprite;
  /** The builders; shown while a building is being upgraded. */
  builders!: Node;
  houses!: { readonly [building: number]: Picture };
  lblOil!: Label;
  lblLevel!: Label;
  lblNext!: Label;
  /** Names of the gifts, and their values now and at the next level. */
  gifts!: readonly { readonly name: Label; readonly now: Label; readonly next: Label }[];
  /** The next level with all that belongs to it; the note stands there when there is none. */
  nextLevel!: Node;
  highest!: Node;
  /** The level that the hall must have before another building can rise. */
  needs!: Node;
  lblNeeds!: Label;
  lblCost!: Label;
  lblTime!: Label;
  levelupbtn!: Button;
  private building = HALL;
  /**
   * Given the end of the upgrade by `update`; its callback fetches the league, which brings the
   * new level.
   */
  private readonly ready = new Reminder(() => this.fetch());

  override onLoad(): void {
    super.onLoad();
    this.setEnableClickOutHide(true);
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.select(HALL);
  }
  private select(building: number): void {
    this.building = building;
    this.toggles[building].checked = true;
    this.refresh();
    this.fetch();
  }
  /**
   * Fetched without the waiting sign, since the panel already shows the known state.
   */
  private fetch(): void {
    reqLeagueMine(() => this.refresh(), { waiting: false });
  }
  /**
   * Read anew at each use, because a fetch may change the record. It is undefined while there is
   * no league data or no entry for the building.
   */
  private get built() {
    return getUserDb('leagueDataDB')?.mbuildings[this.building];
  }

  private refresh(): void {
    const { building } = this;
    const league = getUserDb('leagueDataDB');
    const level = this.built?.icurrlevel ?? 1;
    const oil = league?.ibuildingnums ?? 0;
    // The row of the present level holds the price of rising from it, not the price that was paid
    // to reach it.
    const cost = Number(rowAt(building, level)?.cost_building_nums ?? 0);
    // The end of the ladder is read from the league's base table for all three buildings: a next
    // level exists if it has room for members.
    const hasNext = getNumberValue('leaguebase', level + 1, 'member_max') > 0;
    this.house.picture = this.houses[building];
    this.lblOil.text = String(oil);
    this.lblLevel.text = lv(level);
    this.lblNext.text = lv(level + 1);
    this.nextLevel.active = hasNext;
    this.highest.active = !hasNext;
    for (const [i, { name, now, next }] of this.gifts.entries()) {
      // The skill building has one gift and the others two, so a line left over is emptied rather
      // than keeping the text of the building shown before.
      const [tip, value] = gifts[building][i] ?? [];
      name.text = tip ? getTips(tip) : '';
      now.text = value?.(level) ?? '';
      next.text = hasNext ? (value?.(level + 1) ?? '') : '';
    }
    this.needs.active = building !== HALL;
    this.lblNeeds.text = getTips('leagueaffairslevel', level + 1);
    // The hall must stand above the building's present level: a building at 3 asks for a hall at
    // 4, and a hall at 3 is marked as lacking.
    this.lblNeeds.node.color = (league?.mbuildings[HALL]?.icurrlevel ?? 0) > level ? ENOUGH : LACKING;
    this.lblCost.text = String(cost);
    // A stock that equals the price is enough.
    this.lblCost.node.color = cost > oil ? LACKING : ENOUGH;
    // Goes by the record and not by the clock, so the button stays locked after the countdown has
    // run out until a fetch clears the time.
    const isBuilding = Boolean(this.built?.ilastupgradetime);
    // Members without an office do not see the button at all.
    this.levelupbtn.node.active = getIdentityInLeague() !== LEAGUE_NORMAL_PLAYER;
    this.levelupbtn.interactable = !isBuilding;
    setButtonString(this.levelupbtn, getTips(isBuilding ? 'upgrading' : 'upgrade'));
  }

  override update(): void {
    const end = this.built?.ilastupgradetime ?? 0;
    const isBuilding = end > getServerTime();
    this.lblTime.node.active = this.builders.active = isBuilding;
    if (isBuilding) this.lblTime.text = getCountDownTime(end).countdown;
    // A hidden panel does not look at the reminder, and an end of 0 is passed as null, meaning
    // there is nothing to wait for.
    if (this.isShowing()) this.ready.look(end || null);
  }

  protected override readonly taps: Taps = {
    levelupbtn: () => {
      const show = () => this.refresh();
      // Painted again also when another officer was quicker, so the player sees the upgrade that
      // has already begun.
      ask(cmd.CMD_BUILDING_UP_LEAGUE, { ibuildingtype: this.building }, show, whenOvertaken(show));
    },
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // The toggles are not in `taps`, so they are recognised by their node. Object keys are
    // strings, hence the `Number` when the building is selected.
    const chosen = Object.entries(this.toggles).find(([, toggle]) => toggle.node === event.target);
    if (chosen) this.select(Number(chosen[0]));
  }
}
