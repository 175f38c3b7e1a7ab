import { generalFigure, HERO } from '../../art/puppet';
import { type blink, COLOURS, LANDS, Moment, open, SHADOW, shake, shine, shower, stamp, without } from '../../common/moment';
import { openingAt } from '../../common/openings';
import { getNumberValue, getRowNum, getTips } from '../../data/configdata';
import { getBasePetId, getProfileDb, isGeneralID } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { call, type Figure, fadeIn, fadeTo, type Label, moveBy, type Node, over, scaleTo, tintTo, together } from '../../engine';
import { postEffect } from '../../shell/music';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { simpleani } from '../../shell/widgets/simpleani';
import { endRise } from '../tidings';
import type { pvelvuptaskitem } from './pvelvuptaskitem';

const SHOWN = 3;
/** Where the level stands: beside what opens, or alone in the middle. */
const [BESIDE, ALONE] = [-312, 0];
const LINE = -120;
/** Darker than behind other panels. */
const VEIL = 215;
const LIT = 0.88;
/** The old level makes way for the new one, which lands then. */
const OLD = { aside: -188, scale: 0.4 };
const LANDING = 0.49 + LANDS;
/** The scroll begins to open, and shows its rows one after another. */
const [UNROLLS, ROWS, STEP] = [1.16, 1.3, 0.16];
/** Of a closed scroll, and what a row adds to it. */
const [CLOSED, ROW] = [40, 90];

/** The general whose face the player wears, in the form that is the face's sixth digit; else himself. */
function heroOf(face = 0): { id: number; skin: string } {
  const id = getBasePetId(face);
  if (!isGeneralID(id)) return { id: HERO, skin: 'default' };
  return { id, skin: id === face ? 'default' : `0${face % 10}` };
}

const unroll = (seconds: number, height: number) =>
  over(
    seconds,
    (node) => {
      const from = node.height;
      return (share) => {
        node.height = from + (height - from) * share;
      };
    },
    'sineInOut',
  );

/** The player has risen: from which level to which, and what opens next. */
export class pveleveluppanel extends panelbase {
  override bHideClickOut = true;
  protected override readonly appearsWhole = true;
  tasknode!: Node;
  beforelvlab!: Label;
  curlvLab!: Label;
  topnode!: Node;
  undernode!: Node;
  underbg!: Node;
  aninode!: simpleani;
  hero!: Figure;
  lamp!: Node;
  /** How much vitality the player can have now, and could before. */
  lblVit!: Label;
  /** Of the old level. */
  caption!: Node;
  /** Rays, the flash of the landing, and what flies about. */
  glory!: Node;
  flash!: ReturnType<typeof blink>;
  embers!: Node;
  sparks!: Node;
  lanterns!: Node;
  hint!: Node;
  buildItem?: Prefab;

  /** The first of the listed levels that is reached and has a guide; 0 for none. The owner reads it when the panel has gone. */
  curOpenSysLv = 0;
  private before = 0;
  private now = 0;
  private moment: Moment | null = null;
  /** The new level has been seen. */
  private isTold = false;

  override show(father: PanelOwner | null, before: number, now: number): void {
    super.show(father, true, true, VEIL);
    this.before = before;
    this.now = now;
    this.curOpenSysLv = 0;
    this.beforelvlab.text = String(before);
    this.curlvLab.text = String(now);
    const limits = new Set([before, now].map((level) => getNumberValue('userLevel', level, 'max_vit')));
    this.lblVit.text = `${getTips('vit')}上限 ${[...limits].join(' → ')}`;

    const levels: number[] = [];
    for (let level = before + 1; level < getRowNum('userLevel') && levels.length < SHOWN; level++)
      if (openingAt(level)) levels.push(level);
    for (const old of [...this.tasknode.children]) old.destroy();
    for (const [i, level] of levels.entries()) this.list(level, i + 1);
    this.undernode.active = levels.length > 0;
    this.topnode.setPosition(levels.length ? BESIDE : ALONE, LINE);
    this.isTold = false;
    this.celebrate();
  }
  private list(level: number, place: number): void {
    const node = this.buildItem!();
    this.tasknode.addChild(node);
    const reached = level <= this.now;
    node.getComponent<pvelvuptaskitem>('pvelvuptaskitem')!.setData(level, reached, place);
    if (reached && !this.curOpenSysLv && getNumberValue('userLevel', level, 'guide_id') > 0) this.curOpenSysLv = level;
  }

  /** The old level burns away before a lamp, the new one is stamped in its place, and the shadow gets its colours. */
  private celebrate(): void {
    const { hero, lamp, caption, lblVit, beforelvlab, curlvLab, glory, topnode, hint, underbg, tasknode } = this;
    const { id, skin } = heroOf(getProfileDb()?.iheadpic);
    hero.data = without(generalFigure(id), 'halo');
    hero.skin = skin;
    hero.play('idle', true);
    hero.node.color = SHADOW;
    Object.assign(beforelvlab.node, { color: '#FFE08A', scale: 1, x: 0, opacity: 255 });
    for (const node of [lamp, hero.node, caption, lblVit.node, curlvLab.node, glory, hint, underbg]) node.opacity = 0;
    const rows = tasknode.children;
    const height = CLOSED + ROW * rows.length;
    underbg.height = CLOSED;
    underbg.y = height / 2;

    const begin = call(() => {
      postEffect('systemunlock', true);
      this.aninode.playAni('shengji');
    });
    const moment = new Moment(this.lanterns)
      .at(0, this.aninode.node, begin)
      .at(0.04, lamp, open(0.34, LIT))
      .at(0.1, underbg, fadeIn(0.3))
      .at(0.12, hero.node, fadeIn(0.14))
      .at(0.18, this.embers, shower())
      .at(0.18, beforelvlab.node, together(scaleTo(0.14, 1.1), tintTo(0.14, '#FF8A3A')))
      .at(0.32, beforelvlab.node, together(scaleTo(0.22, OLD.scale, OLD.scale, 'quadIn'), moveBy(0.22, OLD.aside, 0, 'quadIn')))
      .at(0.54, caption, fadeIn(0.1))
      .at(LANDING - LANDS, curlvLab.node, stamp(3))
      .at(LANDING, this.flash.node, this.flash.flash(1.1))
      .at(LANDING, this.sparks, shower())
      .at(LANDING, topnode, shake(6, 0.3))
      .at(LANDING, glory, shine(1.5))
      .at(LANDING, lamp, scaleTo(0.08, 0.98), scaleTo(0.2, LIT))
      .at(
        LANDING,
        hero.node,
        tintTo(COLOURS, '#FFFFFF'),
        call(() => hero.play('victory') && hero.queue('idle', true)),
      )
      .at(
        1,
        this.lanterns,
        shower(),
        call(() => {
          this.isTold = true;
          endRise();
        }),
      )
      .at(1, lblVit.node, fadeIn(0.2))
      .at(UNROLLS, underbg, unroll(0.14 + STEP * rows.length, height))
      .at(2.2, hint, fadeTo(0.3, 200));
    for (const [i, row] of rows.entries()) {
      row.opacity = 0;
      const seal = row.getChild('seal')!;
      seal.opacity = 0;
      moment.at(ROWS + STEP * i, row, fadeIn(0.16)).at(ROWS + STEP * i + 0.2, seal, stamp(2.4));
    }
    this.moment = moment;
    moment.play();
  }

  /** Who taps before the new level is there sees how it ends. */
  override onClickPanelOut(): void {
    if (this.isTold || !this.moment?.finish()) super.onClickPanelOut();
  }
  override hide(): void {
    if (this.bExit) return;
    super.hide(true);
    postEvent(userEvent.lvuppopfirstcharge, { beforeLv: this.before, curLv: this.now });
  }
}
