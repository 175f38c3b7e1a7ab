/*
 * Times how long the pictures of a fixed list of scenes take to paint, with a new offscreen canvas
 * for each picture, and logs milliseconds and megapixels per scene to the console. The canvas
 * passed in is merely shrunk to 10 by 10.
 */
import { sceneryFor } from './index';
import { joined } from './stage';
export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 10; canvas.height = 10;
  const out: string[] = [];
  for (const name of ['MainScene','ChampionshipsScene','KingPeakScene','HighLadderScene','WarTempleScene','GhostValleyScene','BattleMarryMainScene','NightPeakScene','SchoolDispatchScene','ChampionshipsMasterScene','ChampionshipsLegendScene','BattleMarryScene','FlyGledePlatformScene','SchoolBattleScene','LeagueMainScene']) {
    const s = sceneryFor(name);
    const t0 = performance.now();
    let px = 0;
    const each: string[] = [];
    for (const l of joined(s)) {
      const c = new OffscreenCanvas(Math.ceil(l.picture.width), Math.ceil(l.picture.height));
      const b = c.getContext('2d')!;
      const t = performance.now();
      if (l.picture.paint) l.picture.paint(b);
      else for (const p of l.picture.parts ?? []) { b.save(); p(b); b.restore(); }
      // Reading a pixel back makes the browser finish the queued drawing, so that the time taken
      // next includes it.
      b.getImageData(0, 0, 1, 1);
      px += c.width * c.height;
      each.push(`${l.name} ${Math.round(performance.now() - t)}`);
    }
    out.push(`${name}: ${Math.round(performance.now() - t0)} ms, ${joined(s).length} pictures, ${(px / 1e6).toFixed(1)} Mpx  ${each.join(', ')}`);
  }
  console.error(out.join('\n'));
};
