import { readFileSync } from 'node:fs';
import { setTimeout } from 'node:timers/promises';
import { randomNames } from '../gateway/world/people';
import { FONT_BRUSH, FONT_DISPLAY, FONT_TEXT } from '../src/art/brush';
import { type FontFace, fontOf } from '../src/art/fonts';
import { getFakeReport, getTips } from '../src/data/configdata';
import { getPetName } from '../src/data/datamanager';
import { Label, type Node, RichText, Sprite, stage } from '../src/engine';
import { FIRST_FIGHT } from '../src/login/selectzonescene';
import { loadPrefab } from '../src/resources';
import { loading } from '../src/shell/loading';
import { offerReload } from '../src/shell/pageupdate';
import { fightersOf, resmanager } from '../src/shell/resmanager';
import { battlePrefabs } from '../src/shell/resourcetables';
import { showToast } from '../src/shell/toasts';
import { play } from '../tests/game';

/** Somebody new, and somebody who comes back. */
const PLAYERS = [{ nick: '' }, { level: 40, chapter: 5, stage: 3 }];
/** Seconds after which a scene has shown every text that it shows by itself. */
const LOOK = 5;
/** So many turns bring up every word that a name may have, and every line of the loading picture. */
const [NAMES, LINES] = [150, 300];
/** What somebody new taps next, from his first choice until he has seen his first fight, and the taps that this takes at most. */
const NEXT = ['okbtn', 'btnCreateRole', 'bbtn', 'conversation', 'blacknode', 'Canvas'];
const TAPS = 600;
/** What shows all that the log-in asks; then it is told a wrong name. */
const FORMS = ['goregisterbtn', 'rigesterbtn', 'yinsi_okbtn', 'backbtn'];

type Letters = Record<string, Set<string>>;
const textOf = (letters: Letters) =>
  Object.fromEntries(Object.entries(letters).map(([font, seen]) => [font, [...seen].sort().join('')]));

/**
 * Every letter that is written up to the log-in, and every one from there into the city, by its font. Played, so that nobody
 * has to keep a list.
 */
export default async function lettersOfTheWay(): Promise<Record<string, string>[]> {
  const [first, later]: Letters[] = [{}, {}];
  let seen = later;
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
  type Game = Awaited<ReturnType<typeof play>>;
  const look = async (game: Game, seconds = 1) => {
    await game.run(seconds);
    stage.trees().forEach(read);
  };
  const visit = async (game: Game, scene: string) => {
    if (game.scene() !== scene) await game.go(scene);
    for (let i = 0; i < LOOK; i++) await look(game);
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
    const begin = game.scene();
    for (const scene of new Set([begin, 'MainScene'])) await visit(game, scene);
    await game.go(begin);
    for (let i = 0; i < TAPS && game.scene() !== 'MainScene'; i++) {
      const next = NEXT.find((name) => game.node(name)?.enabled);
      if (next) game.tap(next);
      await look(game, 0.5);
    }
    await visit(game, 'MainScene');
    // No letters can be fetched for these: the line is cut, or a newer build has taken the place of this one's files.
    showToast(getTips('networkerror'));
    offerReload();
    await visit(game, 'MainScene');
  }
  // Names in a fight are painted by themselves.
  for (const { igeneralid, smonstername } of fightersOf(getFakeReport(FIRST_FIGHT)!))
    add(fontOf(FONT_DISPLAY, 1), smonstername || getPetName(igeneralid));
  add(fontOf(FONT_DISPLAY, 1), getTips('skipcondition') + getTips('roundtips'));
  // Which of its words one shows is a matter of luck.
  await new Promise<void>((done) => resmanager.loadFightSceneResource([], (isAll) => isAll && done()));
  for (const key of Object.keys(battlePrefabs)) resmanager.buildAhead(key).forEach(read);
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
  await visit(game, 'LoginScene');
  for (const button of [...FORMS, 'loginbtn']) {
    if (button === 'loginbtn') for (const box of ['loginuseredit', 'loginpwdedit']) game.type(box, 'nobody');
    game.tap(button);
    await look(game);
  }
  seen = first;
  for (const scene of ['LoginScene', 'LogoScene']) await visit(game, scene);
  return [first, later].map(textOf);
}
