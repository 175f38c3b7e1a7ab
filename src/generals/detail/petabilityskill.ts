/*
 * Lists a general's skills under up to three titles: shared with other generals, his own, and
 * those from books. showPanel empties the list and builds it anew, from the record when there is
 * one and otherwise from the tables. Opening the page, a clickaddskill event and a change of scale
 * all lead there, so no row is updated in place.
 */
import { getNumberValue, getStringValue, getTips } from '../../data/configdata';
import { OtherTeamDataType } from '../../data/constants';
import { getCurOtherTeamInfo, getCurSearchUin, getOwnEsoterica } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, stage } from '../../engine';
import { SKILL_TYPE_ESOTERICA, SKILL_TYPE_NORMAL, type TEsotericaDb, type TGeneralDb } from '../../proto';
import type { Prefab } from '../../shell/resmanager';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { petskillitem } from '../growth/petskillitem';
import type { petskillitemadd } from '../growth/petskillitemadd';
import type { petskilltitle } from '../growth/petskilltitle';
import { type DetailPage, generalIdOf, recordOf, type Subject } from './subject';

/** A skill as a row tells it; without a level it is the highest. */
interface Skill {
  readonly id: number;
  readonly position: number;
  /**
   * A level of 0 is treated like a missing one.
   */
  readonly level?: number;
  readonly isLocked?: boolean;
  readonly type?: number;
}
/**
 * Keys into mesoterica, counted from 1; each gets a row, filled or empty.
 */
const BOOK_PLACES = [1, 2];

/** What a general can do in battle: alone, together with others, and from the books that he carries. */
export class petabilityskill extends Component implements DetailPage {
  list!: scrollview;
  make!: { row: Prefab; title: Prefab; empty: Prefab };
  private subject: Subject | null = null;
  /** Pixels of a unit when the rows were made. */
  private pixels = 0;

  override onLoad(): void {
    // Events that come before the first showPanel are ignored, as there is no subject yet.
    registeNotificationCenter(userEvent.clickaddskill, () => this.subject && this.showPanel(this.subject), this);
  }

  /** Each row is as high as its letters, and they grow in a smaller window. */
  override onResize(): void {
    // A resize that leaves the unit's size alone does not rebuild the list.
    if (this.subject && this.pixels !== stage.pixels) this.showPanel(this.subject);
  }

  showPanel(subject: Subject): void {
    this.subject = subject;
    this.pixels = stage.pixels;
    const { list } = this;
    const [record, general] = [recordOf(subject), generalIdOf(subject)];
    // The tables give "id:class" entries. From "101:1|102|103:2" come skill 101 at place 1 and 103
    // at place 3: the entry without a class is dropped, but the places are counted before that.
    const skills = record ? skillsOf(record) : skillsInTables(general);
    // A skill is shared when the table names a supporting general for it.
    const isShared = ({ id }: Skill) => getNumberValue('petskillbase', id, 'sup_general') > 0;
    const [shared, own] = [skills.filter(isShared), skills.filter((skill) => !isShared(skill))];
    const combo = getNumberValue('petbase', general, 'combo_skill');
    // Stays 0 without a combined skill, and then neither its row nor, on its account, the title is
    // added.
    const owner = combo > 0 ? getNumberValue('petskillbase', combo, 'main_general') : 0;

    // For another player's general the id is used: `subject.id` is only his place in that line-up.
    const who = subject.isOther ? general : subject.id;
    list.removeAllItems();
    if (owner || shared.length) this.addTitle('convergingskillname');
    // Carries the leading general's id instead of this one's, and no level, so the highest is
    // shown.
    if (owner) this.addRow({ id: combo, position: 1 }, owner);
    for (const skill of shared) this.addRow(skill, who);
    if (own.length) this.addTitle('bornskillname');
    for (const skill of own) this.addRow(skill, who);
    // Without a record nothing is known of the books, so the whole part is left out.
    if (record) this.addBooks(record, subject);
    // Comes last, when all rows are in the list.
    list.recaculateSize();
  }

  private addTitle(tip: string): void {
    const title = this.make.title().getComponent<petskilltitle>('petskilltitle')!;
    title.setskillname(getTips(tip));
    this.list.addChild(title);
  }
  private addRow({ id, position, level, isLocked = false, type = SKILL_TYPE_NORMAL }: Skill, general: number): void {
    const row = this.make.row().getComponent<petskillitem>('petskillitem')!;
    this.list.addChild(row);
    row.isEquiped(true);
    if (level) row.setSkilllv(level);
    else row.setHighestSkillLv(id);
    row.setType(type);
    row.setSkillPos(position);
    row.setPetInfo(general);
    row.setBlockUp(isLocked);
    row.setData(id);
  }
  private addBooks({ mesoterica }: TGeneralDb, subject: Subject): void {
    this.addTitle('addskillname');
    const known = subject.isOther
      ? getCurOtherTeamInfo(OtherTeamDataType.Other_Esoterica, getCurSearchUin(), subject.id)
      : getOwnEsoterica();
    for (const place of BOOK_PLACES) {
      // A place without an entry gives undefined, which fails the test below like 0 does and leads
      // to the empty row.
      const id = mesoterica[place];
      if (id > 0) {
        // Falls back to 1 when the book is not found or has no level; without that, addRow would
        // show the highest level. With several copies of a book the last one counts.
        const level = Object.values<TEsotericaDb>(known ?? {}).findLast(({ iesotericaid }) => iesotericaid === id)?.shlvl || 1;
        this.addRow({ id, position: place, level, type: SKILL_TYPE_ESOTERICA }, subject.id);
        continue;
      }
      const empty = this.make.empty().getComponent<petskillitemadd>('petskillitemadd')!;
      this.list.addChild(empty);
      empty.setPetIDandPos(subject.id, place);
    }
  }
}

/** As he has learned them; each keeps his place. */
const skillsOf = ({ mskill }: TGeneralDb): Skill[] =>
  Object.values(mskill).map(({ iesotericaid, ipos, shlvl, blockup }) => ({
    id: iesotericaid,
    position: ipos,
    level: shlvl,
    isLocked: blockup,
  }));
/** As the tables know them: "skill:class" for each, joined by "|". */
const skillsInTables = (general: number): Skill[] =>
  getStringValue('petbase', general, 'skill')
    .split('|')
    .map((entry) => entry.split(':'))
    .flatMap(([id, grade], i) => (grade === undefined ? [] : [{ id: Number(id), position: i + 1 }]));
