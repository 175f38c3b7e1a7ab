import { readFileSync } from 'node:fs';
import { setTimeout } from 'node:timers/promises';
import { randomNames } from '../gateway/world/people';
import { FONT_BRUSH, FONT_DISPLAY, FONT_TEXT } from '../src/art/brush';
import { type FontFace, fontOf } from '../src/art/fonts';
import { getTips } from '../src/data/configdata';
import { Label, type Node, RichText, Sprite, stage } from '../src/engine';
import { loadPrefab } from '../src/resources';
import { loading } from '../src/shell/loading';
import { offerReload } from '../src/shell/pageupdate';
import { showToast } from '../src/shell/toasts';
import { play } from '../tests/game';

/** Somebody new, and somebody who comes back. */
const PLAYERS = [{ nick: '' }, { level: 40, chapter: 5, stage: 3 }];
/** Seconds after which a scene has shown every text that it shows by itself. */
const LOOK = 5;
/** So many turns bring up every word that a name may have, and every line of the loading picture. */
const [NAMES, LINES] = [150, 300];

/** Every letter that is written on the way into the city, by its font. Played, so that nobody has to keep a list. */
export default async function lettersOfTheWay(): Promise<Record<string, string>> {
  const seen: Record<string, Set<string>> = {};
  const add = (font: string, text: string) => {
    const letters = (seen[font.replace(/ [\d.]+px/, '')] ??= new Set());
    for (const letter of text) letters.add(letter);
  };
  const read = (node: Node) => {
    for (const part of node.components) {
      if (part instanceof Label) add(fontOf(part.style.font as FontFace, 1, part.style.weight), part.text);
      if (part instanceof RichText)
        for (const run of part.runs) {
          const { font, weight } = part.fontOf(run);
          add(fontOf(font as FontFace, 1, weight), run.text);
        }
      if (part instanceof Sprite) for (const { font, text } of part.picture?.texts ?? []) add(font, text);
    }
    node.children.forEach(read);
  };
  const visit = async (game: Awaited<ReturnType<typeof play>>, scene: string) => {
    if (game.scene() !== scene) await game.go(scene);
    for (let i = 0; i < LOOK; i++) {
      await game.run(1);
      stage.trees().forEach(read);
    }
  };
  for (const player of PLAYERS) {
    const game = await play(player);
    await visit(game, 'SelectZoneScene');
    game.tap('entergamebtn');
    // The tables load in their own time, not by the game's clock.
    for (let i = 0; i < 100 && game.scene() === 'SelectZoneScene'; i++) {
      await setTimeout(50);
      await game.run(0.1);
    }
    for (const scene of new Set([game.scene(), 'MainScene'])) await visit(game, scene);
    // No letters can be fetched for these: the line is cut, or a newer build has taken the place of this one's files.
    showToast(getTips('networkerror'));
    offerReload();
    await visit(game, 'MainScene');
  }
  for (const name of randomNames(NAMES, 1, () => false))
    for (const face of [FONT_TEXT, FONT_DISPLAY] as const) add(fontOf(face, 1), name);
  // The page's own request to turn a phone that is held upright.
  add(fontOf(FONT_BRUSH, 1), readFileSync('index.html', 'utf8').match(/class="turn">(.*)<\/div>/)![1]);
  const picture = (await loadPrefab('prefabs/common/loading'))();
  const overlay = picture.getComponent(loading)!;
  for (let i = 0; i < LINES; i++) {
    overlay.showRndBeautyWord();
    read(picture);
  }
  // What it says before it knows a beauty.
  [overlay.tipslab.text, overlay.desclab.text] = [getTips('littletip'), getTips('firstloadingtips')];
  read(picture);
  // The start comes last, since it forgets what is loaded.
  const game = await play();
  for (const scene of ['LoginScene', 'LogoScene']) await visit(game, scene);
  return Object.fromEntries(Object.entries(seen).map(([font, letters]) => [font, [...letters].sort().join('')]));
}
