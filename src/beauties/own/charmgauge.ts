/*
 * Adds up the levels and caps of a beauty's charms and shows them as a number, a bar, a heart and
 * butterflies. refreshGlamourValue sets both sums first, because the placing of the markers
 * divides by the maximum.
 */
import { butterfly, heartBadge } from '../../art/doors';
import { getCommConf } from '../../data/configdata';
import { getBeautyDb } from '../../data/datamanager';
import { ClipPlayer, Component, Label, type Node, type ProgressBar, Sprite } from '../../engine';
import { COMMCONF_BEAUTY_GLAMOUR_STAGE } from '../../proto';
import { capOf, NATURES } from '../gifts/charms';

/** How far the player's gifts have brought out her charm: a heart that grows, and butterflies at the stages of its bar. */
export class charmgauge extends Component {
  bar!: ProgressBar;
  value!: Label;
  heart!: Sprite;
  nodeButterfly!: Node[];
  curGlamour = 0;
  maxGlamour = 0;

  refreshGlamourValue(beauty: number): void {
    const charms = (getBeautyDb(beauty)?.vglamourdb ?? []).slice(0, NATURES);
    this.curGlamour = charms.reduce((sum, { shlvl }) => sum + shlvl, 0);
    this.maxGlamour = charms.reduce((sum, charm, i) => sum + capOf(beauty, i, charm), 0);
    this.value.text = `${this.curGlamour}/${this.maxGlamour}`;
    // Without any charms the maximum is 0; the bar then stays empty instead of dividing by it.
    this.bar.progress = this.maxGlamour ? this.curGlamour / this.maxGlamour : 0;
    const stages = getCommConf(COMMCONF_BEAUTY_GLAMOUR_STAGE).split('|').map(Number);
    // The last stage reached, leaving out the first entry: with 0|10|30 a glamour of 25 gives 1.
    // If none is reached the result is -1, and the heart is hidden.
    this.showHeart(stages.findLastIndex((stage, i) => i > 0 && this.curGlamour >= stage));
    for (const [i, marker] of this.nodeButterfly.entries()) this.place(marker, stages[i + 1]);
  }

  private showHeart(stage: number): void {
    const { node } = this.heart;
    node.active = stage > 0;
    if (stage <= 0) return;
    this.heart.picture = heartBadge(stage);
    node.getComponent(ClipPlayer)?.play(`love_heart_${stage}`);
  }
  private place(marker: Node, stage: number | undefined): void {
    marker.active = stage !== undefined && stage <= this.maxGlamour;
    if (stage === undefined || !marker.active) return;
    const { width } = this.bar.node;
    // Measured from the middle of the bar: stage 30 of 120 on a width of 400 stands at (0.25 -
    // 0.5) * 400, 100 left of the bar's x.
    marker.x = this.bar.node.x + (stage / this.maxGlamour - 0.5) * width;
    marker.getChild('lblnodevalue')!.getComponent(Label)!.text = String(stage);
    marker.getChild('sprbutterfly')!.getComponent(Sprite)!.picture = butterfly(this.curGlamour > stage);
  }
}
