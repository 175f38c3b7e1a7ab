/*
 * Fills a panel with the texts and picture of a single talent, which a row of the talent list
 * passes along when it opens the panel. The panel opens first and is filled after, and it keeps no
 * copy of the talent: levels, caps and effects are read through the rule helpers at that moment.
 */
import { getTips } from '../../data/configdata';
import type { Label, Sprite } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import { attributeOf, capOf, effectOf, levelOf, needsOf, type Talent, typeName } from './talentrules';

/** All about one talent: what opens it, and what it gives now and at the next level. */
export class pettalentinfopanel extends panelbase {
  icon!: Sprite;
  namelab!: Label;
  lvlab!: Label;
  describelab!: Label;
  conditionlab!: Label;
  effectlab!: Label;
  curlab!: Label;
  nextlab!: Label;

  override show(father: PanelOwner | null, talent?: Talent): void {
    super.show(father, true, true, 100);
    this.setEnableClickOutHide(true);
    if (talent) this.loadInfo(talent);
  }
  loadInfo(talent: Talent): void {
    const [level, { level: cap }] = [levelOf(talent), capOf(talent)];
    // Effects grow linearly with the levels: a percent value of 150 for 2 levels becomes 300 and
    // reads "3.00%".
    const gives = (levels: number) => `${attributeOf(talent)}+${effectOf(talent, levels)}`;
    this.icon.picture = resmanager.picture('buff', `buff${String(talent.talent_pic).padStart(2, '0')}`);
    this.namelab.text = talent.talent_name;
    this.describelab.text = talent.talent_desc;
    this.lvlab.text = (cap > 0 ? `${level}/${cap}` : String(level)) + getTips('lvl');
    const needs = needsOf(talent).map(([type, points]) => getTips('talentunlockcond', typeName(type), points));
    this.conditionlab.text = needs.length ? needs.join('、') + getTips('unlock') : '';
    this.effectlab.text = getTips('everylv') + gives(1);
    this.curlab.text = gives(level);
    // At 5 of 5 the message about the maximum stands here. A cap of 0 counts as no cap, so the
    // next level's gain is shown.
    this.nextlab.text = cap > 0 && level >= cap ? getTips('reachedmaximumlevel') : gives(level + 1);
  }
}
