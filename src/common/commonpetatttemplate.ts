/*
 * Fills the tab of a general's attributes, profession and skills, from his record if there is one,
 * else from configured values for his quality. It also listens for fingers held on skills anywhere
 * in the game, picks out those on its own cells and opens a shared bubble above them. The stored
 * record links the two halves: it decides where the values come from and how the bubble is placed.
 */
import { getNumberValue, getSkillDescribe, getTips } from '../data/configdata';
import { Direction } from '../data/constants';
import { abilityTypesOf, getHighestSkillLv, getPetBaseSkill, getShapeByPetQuality, getSkillName } from '../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Label, type Sprite } from '../engine';
import type { abilitymainitem } from '../generals/detail/abilitymainitem';
import type { petskill } from '../generals/growth/petskill';
import type { TGeneralDb } from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { resmanager } from '../shell/resmanager';

/**
 * From the middle of one skill to that of the next.
 */
const STEP = 112;
/** From here on a bubble would reach beyond the panel. */
const EDGE = 80;
/** How far the bubble of each skill slides toward the middle. */
const SLIDES = [40, 22, -22, -40];

/** What a general can do: his five attributes, his profession and his skills. A finger on a skill has it explained. */
export class commonpetatttemplate extends Component {
  rows!: readonly abilitymainitem[];
  skills!: readonly petskill[];
  professionIcon!: Sprite;
  professionText!: Label;
  private record: TGeneralDb | null = null;

  override onLoad(): void {
    registeNotificationCenter(userEvent.longPressPetSkill, this.tellSkill, this);
    registeNotificationCenter(userEvent.releasePetSkill, this.hideBubble, this);
    // In the prologue, nobody else has asked for bubbles yet.
    resmanager.getPrefabCacheAsyn('help', 1, () => {});
  }
  override onDisable(): void {
    // Leaving the tab while a skill is held takes the bubble down without waiting for the release.
    this.hideBubble();
  }

  showPanel(general: number, quality: number, record: TGeneralDb | null): void {
    this.node.active = true;
    // Stored before the parts are filled, as both attributes and skills read it.
    this.record = record;
    this.showAttributes(general, quality);
    this.showSkills(general, quality);
    const profession = getNumberValue('petbase', general, 'profession_type');
    this.professionIcon.picture = resmanager.picture('smallicon', `skillcareer${profession}`);
    this.professionText.text = getTips(`profession${profession}`);
  }
  hidePanel(): void {
    this.node.active = false;
  }

  /** His own values; or the best of his quality; or how gifted he can be born. */
  private showAttributes(general: number, quality: number): void {
    // Without a quality there is no shape to look up, and 0 is passed on.
    const form = quality ? getShapeByPetQuality(general, quality) : 0;
    for (const [i, type] of abilityTypesOf(general).entries()) {
      if (this.record) this.rows[i].setAttrType(type, this.record);
      else this.rows[i].setAttrTypeLocal(type, general, { quality, form });
    }
  }

  private showSkills(general: number, quality: number): void {
    const own = this.record && Object.values(this.record.mskill);
    // Places without a skill hold no positive id and are dropped, so the rest close up.
    const born = getPetBaseSkill(general).petbaseskillArr.filter((skill) => skill > 0);
    // Skills beyond the number of cells aren't shown.
    const count = Math.min(this.skills.length, (own ?? born).length);
    for (const [i, cell] of this.skills.entries()) {
      cell.node.active = i < count;
      if (i >= count) continue;
      // Centres the row: four skills stand at -168, -56, 56 and 168, a single one at 0.
      cell.node.x = (i - (count - 1) / 2) * STEP;
      if (own) cell.setEsotericaDb(own[i]);
      else cell.setEsotericaDb(null, born[i], quality ? getHighestSkillLv(born[i]) : 1);
    }
  }

  private tellSkill({ data: cell }: BusEvent<petskill>): void {
    // The event tells of cells on other screens as well; those give -1 here and end at the check
    // below.
    const index = this.skills.indexOf(cell);
    const { iesotericaid: skill, shlvl: level } = cell.esotericaDB ?? { iesotericaid: cell.skillid, shlvl: cell.skilllv };
    // The table's level is turned into a number before it is compared with the cell's. A level
    // without a description opens no bubble.
    const row = index >= 0 && getSkillDescribe(skill).find(({ skill_lvl }) => Number(skill_lvl) === level);
    if (!row) return;
    const { parent, x, y, height } = cell.node;
    const text = getTips('skillnameSlvSdescS', getSkillName(skill), level, row.current_desc);
    const bubble = commonprefabmanager.showCommonTipDialog(parent, x, y, text);
    // Must come before `arrowTo`, which lays the box by the direction set last.
    bubble?.setArrowDirection(Direction.Down);
    // With a record the slide depends on the place: at x 168 it is 80 - 168 = -88, while at -56 it
    // would be positive and becomes 0. Without one it goes by the index.
    bubble?.arrowTo({ x, y: y + height / 2 }, this.record ? Math.min(0, EDGE - x) : SLIDES[index]);
  }
  private hideBubble(): void {
    commonprefabmanager.hideCommonTipDialog();
  }
}
