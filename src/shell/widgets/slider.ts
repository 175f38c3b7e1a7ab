import { GXMusic } from '../../data/gxmusic';
import { type ClickEvent, Component, type Node, type ProgressBar, type Slider } from '../../engine';
import { postEffect } from '../music';

/** A count chosen by sliding, with buttons for one more, one less, none and all. */
export class slider extends Component {
  slider!: Slider;
  /** Fills the rail up to the knob. */
  progressbar?: ProgressBar;
  leftbtn?: Node;
  rightbtn?: Node;
  minbtn?: Node;
  maxbtn?: Node;
  max = 1;
  current = 0;
  changenum = 1;

  private upLimit: number | null = null;
  private target: unknown = null;
  private callback: ((count: number) => void) | null = null;

  override onLoad(): void {
    this.slider.onSlide = () => {
      // A hair more, since a third of three must not be less than one.
      this.current = Math.floor(this.max * this.slider.progress + 1e-6);
      this.updatePosition();
      this.callback?.call(this.target, this.current);
    };
  }

  setData(max: number, current: number): void {
    if (max < 0) return;
    this.max = max;
    this.current = current;
    this.slider.enabled = max !== 0;
    this.updatePosition();
  }
  setChangeNum(step: number): void {
    this.changenum = step;
  }
  /** No more than this can be chosen, though the rail is longer. */
  setUpLimit(limit: number): void {
    this.upLimit = limit;
  }
  setCallBack(target: unknown, callback: (count: number) => void): void {
    this.target = target;
    this.callback = callback;
  }

  private updatePosition(): void {
    if (this.upLimit !== null) this.current = Math.min(this.current, this.upLimit);
    const share = this.max ? this.current / this.max : 0;
    this.slider.progress = share;
    if (this.progressbar) this.progressbar.progress = share;
  }
  private change(count: number): void {
    this.current = count;
    this.updatePosition();
    postEffect(GXMusic.Tap);
    this.callback?.call(this.target, this.current);
  }
  onClickLeftBtn(): void {
    if (this.slider.enabled && this.current > 0) this.change(Math.max(0, this.current - this.changenum));
  }
  onClickRightBtn(): void {
    if (this.slider.enabled && this.current < this.max) this.change(Math.min(this.max, this.current + this.changenum));
  }
  onClickMaxBtn(): void {
    if (this.slider.enabled && this.current < this.max) this.change(this.max);
  }
  onBtnClick(event: ClickEvent): void {
    if (!this.slider.enabled) return;
    if (event.target.name === 'btnminimun') this.change(0);
    if (event.target.name === 'btnmaxmun') this.change(this.max);
  }
}
