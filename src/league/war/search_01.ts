import { getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';

/** "搜索对手中...": letters that bob one after the other while the server looks for an opponent. */
export class search_01 extends Component {
  lab3!: Label;

  override onLoad(): void {
    this.lab3.text = getTips('right');
  }
}
