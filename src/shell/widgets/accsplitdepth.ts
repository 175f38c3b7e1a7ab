import { Component, type Node, type Point, services } from '../../engine';

const MAX_STEP = 0.1;
const factorOf = (layer: number) => 0.7 * layer + 1;

type Report = (text: string) => void;

/** Layers that part when the device is tilted; each later one moves further. */
export class accsplitdepth extends Component {
  splitNodes: Node[] = [];
  speedX = 60;
  speedY = 36;
  maxMovRangeX = 150;
  maxMovRangeY = 100;

  private starts: Point[] = [];
  private reading: Point | null = null;
  private smooth: Point = { x: 0, y: 0 };
  private onEvent: Report | null = null;
  private onUpdate: Report | null = null;
  private onRange: Report | null = null;

  override onLoad(): void {
    this.starts = this.splitNodes.map(({ x, y }) => ({ x, y }));
    this.setEnable();
  }
  setEnable(): void {
    if (!services.device.native) return;
    services.device.onMotion((x, y) => {
      this.reading = { x, y };
      this.onEvent?.(`acc x : ${x} y :${y}`);
    });
  }
  override onDestroy(): void {
    if (services.device.native) services.device.onMotion(null);
  }
  /** The three tell in words what the sensor says, for those who tune the speeds. */
  setEventCallback(report: Report): void {
    this.onEvent = report;
  }
  setUpdateCallback(report: Report): void {
    this.onUpdate = report;
  }
  setRangeCallback(report: Report): void {
    this.onRange = report;
  }

  override update(): void {
    const { reading, smooth, splitNodes } = this;
    if (!reading) return;
    const step = (to: number, from: number) => Math.max(-MAX_STEP, Math.min(MAX_STEP, (to - from) / 5));
    const [dx, dy] = [step(reading.x, smooth.x), step(reading.y, smooth.y)];
    this.onRange?.(`Range x: ${dx}  y: ${dy}`);
    // The last layer reaches its limit first; tilting further than that is forgotten, so that tilting back moves it at once.
    const furthest = factorOf(splitNodes.length - 1);
    const [limitX, limitY] = [this.maxMovRangeX / (this.speedX * furthest), this.maxMovRangeY / (this.speedY * furthest)];
    smooth.x = Math.max(-limitX, Math.min(limitX, smooth.x + dx));
    smooth.y = Math.max(-limitY, Math.min(limitY, smooth.y + dy));
    this.onUpdate?.(`lastacc x: ${smooth.x}  y: ${smooth.y}`);
    splitNodes.forEach((node, i) => {
      const factor = factorOf(i);
      node.setPosition(this.starts[i].x + smooth.x * this.speedX * factor, this.starts[i].y + smooth.y * this.speedY * factor);
    });
  }
}
