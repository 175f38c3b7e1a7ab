import { getSpecialStringMap, getStringValue, getTips, getValueListWithNoUniKey } from '../../data/configdata';
import { getAttName } from '../../data/datamanager';
import type { Label, Node } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { lineattitem } from '../lineup/lineattitem';

const [GREEN, RED] = ['#00ff00', '#ff0000'];
const LINE_X = -130;
/** By place in the line-up. */
const COLUMNS = ['first_attr', 'second_attr', 'third_attr', 'fourth_attr', 'fifth_attr'];

/** Hundredths of a percent as whole percents. */
const percent = (value: string | undefined): number => Math.floor(Number(value ?? 0) / 100) || 0;

/** What a side's formation does: how it fares against the other side's, and what it gives to each place. */
export class fightlineinfopanel extends panelbase {
  namelab!: Label;
  lvlab!: Label;
  resultlab!: Label;
  /** "pos1" to "pos5". */
  posnode!: Node[];
  attitemPrefab?: Prefab;
  lineid = 0;
  opplineid = 0;
  level = 0;
  private readonly lines: (lineattitem | null)[] = [];

  override show(father: PanelOwner | null, lineId: number, oppLineId: number, level: number): void {
    Object.assign(this, { lineid: lineId, opplineid: oppLineId, level });
    super.show(father, false, true);
    this.loadInfo();
  }
  override hide(): void {
    super.hide();
  }

  loadInfo(): void {
    this.namelab.text = getStringValue('auraBase', this.lineid, 'name');
    this.lvlab.node.active = this.lineid !== 0;
    this.lvlab.text = `Lv.${this.level}`;
    this.tellRestraint();
    const row = getValueListWithNoUniKey('auraLvl', this.lineid, this.level - 1, COLUMNS);
    this.posnode.forEach((anchor, i) => {
      const [bonus, malus] = row ? this.effectsOf(row[COLUMNS[i]]) : [getTips('noadd'), ''];
      this.lineAt(i, anchor)?.setData(i + 1, bonus, malus);
    });
  }

  /** Green for what helps this side, red for what the other side's formation does to it. */
  private tellRestraint(): void {
    const isSame = this.lineid === this.opplineid;
    const rates = getSpecialStringMap(getStringValue('auraBase', this.lineid, 'counter_rate'));
    const rate = isSame ? 0 : percent(rates[this.opplineid]);
    const word = getTips(rate < 0 ? 'berestrain' : 'restrain');
    this.resultlab.text = getTips('linetips', word, isSame || rate < 0 ? '' : '+', `${rate}%`);
    this.resultlab.node.color = rate < 0 ? RED : GREEN;
  }

  /** Bonus and malus of a place: "type:value" pairs, joined by "|". */
  private effectsOf(cell: string): [bonus: string, malus: string] {
    let [bonus, malus] = ['', ''];
    for (const pair of cell.split('|').filter(Boolean)) {
      const [type, value] = pair.split(':');
      const rate = percent(value);
      if (rate > 0) bonus = `${getAttName(type)}+${rate}%`;
      else malus = `${getAttName(type)}${rate}%`;
    }
    return [bonus || malus ? bonus : getTips('noadd'), malus];
  }

  private lineAt(index: number, anchor: Node): lineattitem | null {
    if (this.lines[index] === undefined) {
      const node = this.attitemPrefab!().setPosition(LINE_X, 0);
      anchor.addChild(node);
      this.lines[index] = node.getComponent<lineattitem>('lineattitem');
    }
    return this.lines[index];
  }
}
