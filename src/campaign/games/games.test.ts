/*
 * Plays the travel games from start to end in a running game, by taps and touches on named nodes.
 * meet starts a player with one kind of event, adjusts that event where a test needs it and opens
 * its panel. It also counts the waiting events, so that a test can tell an event that was used up
 * (one fewer) from one that was kept (the same number). Time passes only as far as the tests let
 * it run, so each wait has to outlast the animation or answer it stands for.
 */
import { describe, expect, test } from 'vitest';
import { byKey, rowsWith } from '../../../gateway/store/tables';
import { play } from '../../../tests/game';
import { SHAPES } from '../../art/games/puzzle';
import { CAST } from '../../art/puppet';
import { getMysteryboxRightPos, getNumberValue, getTravelRandGrid } from '../../data/configdata';
import {
  getBeautyDb,
  getBeautyName,
  getItemCount,
  getProfileDb,
  getTravelGridEventList,
  getTravelGridLastEvent,
  getUin,
} from '../../data/datamanager';
import { input } from '../../engine';
import * as proto from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import type { pvemainscene } from '../map/pvemainscene';
import { games, puzzles } from '../travel/games';
import type { minigame_mysterybox } from './minigame_mysterybox';
import type { pveeventpanel1 } from './pveeventpanel1';
import type { pveeventpanel2 } from './pveeventpanel2';
import type { pveeventpanel3 } from './pveeventpanel3';
import { stakeOf } from './selectitempanel';

/**
 * steyedb is kept apart because it is merged field by field. A test can then change one field of
 * it and leave the others as they were dealt.
 */
type Change = Partial<Pick<proto.TravelGridEventDb, 'irandidx' | 'vmysterybox'>> & { steyedb?: Partial<proto.EyeEventDb> };
const JADE = proto.ITEMID_SHELL_MONEY;

const scene = () => getCurrentSceneScript() as unknown as pvemainscene;
const waiting = () => getTravelGridEventList().length;
/**
 * Takes the last event of the list, so it can also reopen an event that was left for later.
 */
function takeUpLatest(): void {
  const { irandtype, irandidx } = getTravelGridLastEvent()!;
  scene().encounters.disposeEvent(true, getTravelRandGrid(irandtype, irandidx)!);
}

/** On the map, with nothing but such events waiting; the player takes up the latest, which may be changed before. */
async function meet(kind: number, changes: () => Change = () => ({})) {
  // The changes are worked out only after this, since some of them look up the player's profile
  // and the tables.
  const game = await play({ level: 60, chapter: 9, stage: 1, items: { [JADE]: 5000 }, events: [kind] });
  await game.go('PveMainScene');
  const { steyedb, ...change } = changes();
  const server = game.gateway.player(1, getUin())!.profile.sttravelgriddb!;
  // The event exists twice, in the gateway's profile and in the client's data. Both get the same
  // change, or the panel would show one thing and the server judge by another.
  for (const event of [server.vevent.at(-1)!, getTravelGridLastEvent()!]) {
    Object.assign(event, change);
    if (steyedb) Object.assign(event.steyedb!, steyedb);
  }
  takeUpLatest();
  await game.run(1);
  // Counted with the panel open and the event still unsettled. An event that is used up therefore
  // leaves before - 1.
  return { ...game, server, before: waiting() };
}
type Game = Awaited<ReturnType<typeof meet>>;

/** Puts away what has been won; consolation comes with a button. */
async function tapBeside(game: Game) {
  // Which of the two ways is needed shows only once the panel has had its second to appear.
  await game.run(1);
  if (game.node('commshowitemspanel')) return game.tap('confirmbtn');
  // Without that panel a touch near the edge of the screen is enough, and it has to hit no button.
  input.touch('touchstart', 0, 0, 330);
  input.touch('touchend', 0, 0, 330);
  await game.run(1);
}

describe('three knives', () => {
  const panel = () => panelOf<pveeventpanel1>(scene(), games[proto.TRAVEL_GRID_KNIFE_LIGHT])!;
  /** Throws as soon as the aim is where the player wants it. */
  async function throwAt(game: Game, isRight: (height: number) => boolean) {
    // Steps a sixtieth of a second at a time, so that the pointer can't jump far past the range
    // between two looks.
    while (!isRight(panel().pointer.y)) await game.run(1 / 60);
    game.tap('pve_event');
    await game.run(0.7);
  }
  // Both ends count as a hit, and offRope is the exact opposite, so no height falls between the
  // two.
  const onRope = (y: number) => y >= 130 && y <= 240;
  const offRope = (y: number) => !onRope(y);

  // The list of throws is also the number of throws made. The first case throws once and expects
  // the event to be gone, so a hit ends the game at once, while a miss leaves the next knife until
  // the third.
  test.each([
    ['the first one hits, which is worth twice as much', [onRope], 2],
    ['the last one hits', [offRope, offRope, onRope], 1],
    ['all of them miss', [offRope, offRope, offRope], 0],
  ])('%s', async (_, throws, prizes) => {
    const game = await meet(proto.TRAVEL_GRID_KNIFE_LIGHT);
    const prize = getItemCount(1003);
    for (const aim of throws) await throwAt(game, aim);
    expect([getItemCount(1003) - prize, waiting()]).toEqual([prizes, game.before - 1]);
    expect(game.toast()).toContain(prizes ? '刀到绳断' : '刀落了空');
    await game.run(3);
    expect([panel().isShowing(), scene().isBlocking()]).toEqual([false, false]);
  });

  test('whoever waits too long has lost, once', async () => {
    const game = await meet(proto.TRAVEL_GRID_KNIFE_LIGHT);
    // Leaves the loop as soon as the label says that time is up. The limit of 20 rounds makes a
    // clock that never ends fail at the toast below instead of running on for ever.
    for (let second = 0; second < 20 && game.node('timelabel')?.text !== '已结束'; second++) {
      game.later(1);
      await game.run(0.1);
    }
    expect(game.toast()).toContain('刀落了空');
    await game.run(3);
    // One event fewer and not two: running out of time must be reported a single time, though the
    // game keeps running for three more seconds.
    expect([waiting(), panel().isShowing()]).toEqual([game.before - 1, false]);
  });

  test('before the first throw one may come back later, after it one is asked', async () => {
    const game = await meet(proto.TRAVEL_GRID_KNIFE_LIGHT);
    await game.tap('backbtn');
    // Nothing has been thrown yet, so leaving costs nothing and the same event can be taken up
    // again.
    expect([waiting(), panel().isShowing()]).toEqual([game.before, false]);
    takeUpLatest();
    await game.run(1);
    await throwAt(game, offRope);
    await game.tap('backbtn');
    // After a miss the way back only brings up the question, with the game still open behind it.
    // Saying yes to it gives the event up.
    expect([panel().isShowing(), game.node('yesnocommonpanel')?.text]).toEqual([true, expect.stringContaining('还走吗')]);
    await game.tap('okbtn');
    await game.run(3);
    expect([waiting(), panel().isShowing()]).toEqual([game.before - 1, false]);
  });

  test('a refusal locks nobody in', async () => {
    const game = await meet(proto.TRAVEL_GRID_KNIFE_LIGHT);
    // Only the server forgets the event. The client still believes in it and sends the throw,
    // which the server then can't match to anything.
    game.server.vevent = [];
    await throwAt(game, onRope);
    // The panel stays, but the scene must no longer be blocked, or the back button below could not
    // be reached.
    expect([panel().isShowing(), scene().isBlocking()]).toEqual([true, false]);
    await game.tap('backbtn');
    expect(panel().isShowing()).toBe(false);
  });
});

describe('a shadow on the sheet', () => {
  const panel = () => panelOf<pveeventpanel2>(scene(), games[proto.TRAVEL_GRID_PIERCING_EYE])!;

  test.each([
    ['is recognised', 0, /认对了，正是/, 1],
    ['is taken for somebody else', 1, /认错了/, 2],
  ])('%s', async (_, off, toast, marks) => {
    const game = await meet(proto.TRAVEL_GRID_PIERCING_EYE);
    const right = Number(panel().data.part);
    // Buttons count from 1 to 3 and wrap round. With the right answer 3 and off 1 this gives (3 -
    // 1 + 1) % 3 + 1 = 1, a wrong button; with off 0 it gives 3 again.
    await game.tap(`btn${((right - 1 + off) % 3) + 1}`);
    expect(game.toast()).toMatch(toast);
    // A right answer lights one mark, a wrong one two.
    expect(panel().tipsyicon.filter(({ node }) => node.active).length).toBe(marks);
    // What is tapped now would answer the next event.
    await game.tap('btn1');
    await game.run(3.5);
    expect([waiting(), panel().isShowing()]).toEqual([game.before - 1, false]);
  });

  test('can be left for later', async () => {
    const game = await meet(proto.TRAVEL_GRID_PIERCING_EYE);
    await game.tap('backbtn');
    expect([waiting(), panel().isShowing()]).toEqual([game.before, false]);
  });
});

describe('a drink that makes somebody talk', () => {
  const panel = () => panelOf<pveeventpanel3>(scene(), games[proto.TRAVEL_GRID_POISON])!;
  // Takes the first head that fits, so a condition that fits several still points at one man only.
  const pointAt = (isRight: (id: number) => boolean) =>
    panel()
      .npc.find((head) => isRight(head.getPetId()))!
      .onClickEvent();

  // The last column names the field of the event's row whose text the toast has to show. It is
  // empty where the brew burns, since that toast doesn't come from the row.
  test.each([
    ['the right one for the right man', true, true, 'option_b'],
    ['a wrong one burns', true, false, ''],
    ['the wrong man drinks it', false, true, 'option_c'],
  ])('%s', async (_, knows, brews, told) => {
    const game = await meet(proto.TRAVEL_GRID_POISON);
    const { data, item1, item2 } = panel();
    // Pressed before anybody is chosen, to see that the game asks for a suspect instead of going
    // on.
    await game.tap('petokbtn');
    expect(game.toast()).toContain('请先指认一位');
    // With knows false this picks the first head that is not the culprit.
    pointAt((id) => (id === Number(data.true_suspect)) === knows);
    await game.tap('petokbtn');
    await game.tap('makebtn');
    expect(game.toast()).toContain('两味药材都要选好');
    // The right things are written as main and accessory with a bar between them.
    const [main, accessory] = data.true_material.split('|').map(Number);
    // Only the main thing is ever chosen wrongly, the accessory is right in all cases. One wrong
    // thing must be enough to burn the brew.
    panel().main.tap(item1.find((cell) => (cell.getItemId() === main) === brews)!);
    panel().accessory.tap(item2.find((cell) => cell.getItemId() === accessory)!);
    await game.tap('makebtn');
    expect(game.toast()).toContain(told ? data[told] : '满屋子焦味');
    await game.run(1);
    // Only the right drink for the right man brings the award panel. The event is used up in all
    // three cases.
    expect(game.node('dialawardpanel') !== null).toBe(told === 'option_b');
    await game.run(3);
    expect([waiting(), panel().isShowing()]).toEqual([game.before - 1, false]);
  });

  /** For each story what its note says of the culprit and of both things, and which words below them it means. */
  const clues: Readonly<Record<string, readonly (readonly [said: string, below: string])[]>> = {
    1: [
      ['嗡嗡响', '蜂'],
      ['会漂的草', '浮'],
      ['带花香的点心', '花'],
    ],
    2: [
      ['给树道过歉', '道歉'],
      ['红的花', '红'],
      ['带褶的点心', '包子'],
    ],
    3: [
      ['给人看签', '签'],
      ['占卜的油', '油'],
      ['带花香的点心', '花'],
    ],
    4: [
      ['一下雪，就只看得见四位', '雪地里看不见'],
      ['能搓灯芯的草', '灯芯'],
      ['带褶的点心', '包子'],
    ],
  };
  // Makes one test for each such row of the table, so a new story needs an entry in clues under
  // its idx.
  test.each(rowsWith('t_travel_rand_grid', 'type', proto.TRAVEL_GRID_POISON))('its note tells all of it: $title', (row) => {
    const face = (id: string) => byKey('t_general_base').get(Number(id))!.short_desc!;
    const thing = (id: string) => byKey('t_item').get(Number(id))!.sitemname!;
    const choices = [
      [row.suspects, face],
      [row.main_material, thing],
      [row.assist_material, thing],
    ] as const;
    const meant = choices.map(([ids, written], i) => {
      // The clues stand in the same order as the choices: the culprit, the main thing, the
      // accessory.
      const [said, below] = clues[row.idx!][i];
      expect(row.option_a).toContain(said);
      // Keeps every choice whose description holds the word, not just the first. A clue that fits
      // two of them gives a list of two and fails below, so the note has to be unambiguous as well
      // as true.
      return ids!.split('|').filter((id) => written(id).includes(below));
    });
    expect(meant).toEqual([[row.true_suspect], ...row.true_material!.split('|').map((id) => [id])]);
  });

  // meet hands out 5000 jade, of which the short cut takes 20.
  test('can be bought, if one can pay for it', async () => {
    const game = await meet(proto.TRAVEL_GRID_POISON);
    const jade = game.item(JADE);
    await game.tap('onekeybtn');
    await game.run(4);
    expect([jade - game.item(JADE), waiting(), panel().isShowing()]).toEqual([20, game.before - 1, false]);
  });
});

describe('a bet', () => {
  const panel = () => panelOf(scene(), games[proto.TRAVEL_GRID_BET_YOUR_LIFE])!;

  // Leaves the panel that meet has opened and comes back by the map's own buttons. The event must
  // survive that, so the count stays the same.
  test('begins with what waits on the map', async () => {
    const game = await meet(proto.TRAVEL_GRID_BET_YOUR_LIFE);
    await game.tap('backbtn');
    await game.tap('btnRemainEvent');
    await game.run(5);
    await game.tap('btnSelectionA');
    await game.run(1);
    expect([panel().isShowing(), waiting()]).toEqual([true, game.before]);
  });

  test('somebody is staked, the cup is lifted, and the table is cleared', async () => {
    const game = await meet(proto.TRAVEL_GRID_BET_YOUR_LIFE);
    await game.tap('bignode');
    await game.run(0.5);
    await game.tap('confirmbtn');
    expect(game.toast()).toContain('先选好彩头');
    const jade = game.item(JADE);
    await game.tap('pethead');
    // Read from the button, because the price depends on who is staked. The test then holds the
    // game to the price it has shown.
    const price = Number(game.node('confirmbtn')!.text.match(/x(\d+)/)![1]);
    // With a price of nothing the check of the jade below would pass without anything being paid.
    expect(price).toBeGreaterThan(0);
    await game.tap('confirmbtn');
    await game.run(0.5);
    await game.tap('okbtn');
    // Stake and event are gone as soon as the bet is confirmed, while the dice are still turning.
    // That is why the back button is refused just after this.
    expect([jade - game.item(JADE), waiting()]).toEqual([price, game.before - 1]);
    await game.tap('backbtn');
    expect([panel().isShowing(), game.toast()]).toEqual([true, expect.stringContaining('骰子还在转')]);
    await game.run(2);
    expect(game.node('dicepointpanel')).not.toBeNull();
    await game.tap('closebtn');
    await game.run(0.5);
    // The dice may fall either way, so the test accepts a win or a loss, but exactly one of the
    // two boards has to be there.
    expect(Boolean(game.node('winBoardBG')) !== Boolean(game.node('failBoardBG'))).toBe(true);
    await tapBeside(game);
    await game.run(2);
    expect(panel().isShowing()).toBe(false);
  });

  test('whose answer is lost can be made again', async () => {
    const game = await meet(proto.TRAVEL_GRID_BET_YOUR_LIFE);
    const stake = async () => {
      await game.tap('bignode');
      await game.tap('pethead');
      await game.tap('confirmbtn');
      await game.tap('okbtn');
    };
    // The same four taps are made twice. The first round must leave the event waiting and the
    // panel usable, since the second begins again at the cup without reopening anything.
    await game.offline(stake);
    expect(waiting()).toBe(game.before);
    await stake();
    expect(waiting()).toBe(game.before - 1);
  });

  // 200011 is taken apart into 20001 and quality 1, and 2000105 into 20001 and quality 5. The
  // other two entries are ids as they stand and come back whole.
  test.each([
    [200011, 20001, 1],
    [2000105, 20001, 5],
    [20001, 20001, 0],
    [200000, 200000, 0],
  ])('place %i is staked by %i', (entry, id, quality) => {
    const stake = stakeOf(entry);
    // A 0 in the table means that the quality is not looked at for this entry.
    expect([stake.id, quality ? stake.quality : 0]).toEqual([id, quality]);
  });
});

describe('a picture in four pieces', () => {
  const panel = () => panelOf<minigame_mysterybox>(scene(), puzzles[2])!;
  /** A finger moves over a piece. */
  async function swipe(game: Game, piece: number, x: number, y: number) {
    // Asked anew for each swipe, since the piece has usually moved since the last one.
    const from = panel().allPieces[piece].node.toWorld({ x: 0, y: 0 });
    input.touch('touchstart', 0, from.x, from.y);
    input.touch('touchend', 0, from.x + x, from.y + y);
    // Longer than the quarter of a second a slide takes. Swipes made during a slide are ignored,
    // so a shorter wait would lose the next one.
    await game.run(0.4);
  }
  const [EMPTY, FULL, NULL] = [
    proto.TRAVEL_GRID_MYSTERY_BOX_EMPTY,
    proto.TRAVEL_GRID_MYSTERY_BOX_REFEREE,
    proto.TRAVEL_GRID_MYSTERY_BOX_NULL,
  ];
  async function solve(vmysterybox: number[]) {
    const game = await meet(proto.TRAVEL_GRID_MYSTERY_BOX, () => ({ irandidx: 1, vmysterybox }));
    // These two swipes leave piece 3 in the upper left corner, where it began. Going right and
    // then down brings it home, the same is done with piece 2 by left and down, and only pieces 0
    // and 1 are then still exchanged. The last swipe swaps those two, which is why the chests must
    // be missing before it and there after it.
    await swipe(game, 3, 10, 0);
    await swipe(game, 3, -40, 0);
    for (const [piece, x, y] of [
      [3, 40, 0],
      [3, 0, -40],
      [2, -40, 8],
      [2, 0, -40],
    ])
      await swipe(game, piece, x, y);
    expect(game.node('nodeBoxSelect')).toBeNull();
    await swipe(game, 1, 40, 0);
    await game.run(1);
    expect(game.node('nodeBoxSelect')).not.toBeNull();
    return game;
  }

  test('an appraiser is called for what is in the chest', async () => {
    const game = await solve([NULL, FULL, NULL, NULL]);
    // Something else has been met since.
    getProfileDb()!.sttravelgriddb!.vevent.push(proto.create(proto.TravelGridEventDbSchema));
    // Chests are named by their index, so this opens the second one, which holds FULL.
    await game.tap('1');
    await game.run(1.5);
    expect([panel().isShowing(), game.node('boxappraiserselectpanel') !== null]).toEqual([false, true]);
  });
  test('an empty chest is sold', async () => {
    const game = await solve([NULL, FULL, NULL, NULL]);
    // The first chest holds NULL, and selling it settles the event and closes the panel.
    await game.tap('0');
    await game.run(1);
    await game.tap('okbtn');
    await game.run(1);
    expect([panel().isShowing(), waiting()]).toEqual([false, game.before - 1]);
  });
  test('or filled again, and without an answer the others still wait', async () => {
    const game = await solve([EMPTY, EMPTY, EMPTY, EMPTY]);
    await game.tap('2');
    await game.run(1);
    // Closing the question without an answer must free the other chests, or the tap on chest 3
    // would do nothing.
    await game.tap('btnclose');
    await game.tap('3');
    await game.run(1);
    await game.tap('okbtn');
    await game.run(2);
    // Filling again keeps the event and the panel, but the client's event must now have a chest
    // with something in it.
    expect([panel().isShowing(), waiting(), getTravelGridLastEvent()!.vmysterybox.includes(FULL)]).toEqual([
      true,
      game.before,
      true,
    ]);
    await game.tap('backbtn');
    expect([panel().isShowing(), game.node('boxappraiserselectpanel')]).toEqual([false, null]);
  });
});

test('pictures are cut as the tables say', async () => {
  await play();
  // Keys are made of size and id, such as 2_1, the way SHAPES writes them. Compared as whole
  // objects, a shape missing on either side fails too.
  const told = [2, 3, 4].flatMap((size) => getMysteryboxRightPos(size).map(({ id, rightpos }) => [`${size}_${id}`, rightpos]));
  expect(Object.fromEntries(told)).toEqual(SHAPES);
});

describe('six boxes', () => {
  const panel = () => panelOf(scene(), games[proto.TRAVEL_GRID_NEW_PIERCING_EYE])!;

  test('the first is free, for the next one pays', async () => {
    const game = await meet(proto.TRAVEL_GRID_NEW_PIERCING_EYE);
    await game.tap('btn4');
    // An opened box loses its node, which is how the test sees that it is gone.
    expect([game.node('btn4'), game.node('dialawardpanel') !== null]).toEqual([null, true]);
    await tapBeside(game);
    const jade = game.item(JADE);
    await game.tap('btn0');
    await game.run(0.5);
    expect(game.node('selectitempanel2')?.text).toContain('20');
    await game.tap('btnclose');
    // Closing the question about the price leaves the box shut and in its place.
    expect(game.node('btn0')).not.toBeNull();
    await game.tap('btn1');
    await game.run(0.5);
    await game.tap('confirmbtn');
    await game.run(0.5);
    await game.tap('okbtn');
    // The paid box is gone but the event stays, since there are more boxes to open.
    expect([game.node('btn1'), waiting()]).toEqual([null, game.before]);
    expect(game.item(JADE)).toBeLessThan(jade + 1);
  });

  /** A beauty whom the player doesn't know yet. */
  const stranger = (ilikerate: number) => () => {
    // The first beauty of the cast whom the player lacks and who has a sale_id. It needs a loaded
    // profile, hence the function that meet calls once the game has started.
    const ibeautyid = CAST.beauties.find((id) => !getBeautyDb(id) && getNumberValue('beautybase', id, 'sale_id'))!;
    return { steyedb: { ilikerate, ibeautyid } };
  };

  test('she may refuse, and is gone', async () => {
    const game = await meet(proto.TRAVEL_GRID_NEW_PIERCING_EYE, stranger(0));
    await game.tap('beautyarea');
    // Any words will do here, as long as she says something before she goes.
    expect(game.node('talk')?.text).toBeTruthy();
    await game.run(2);
    expect([panel().isShowing(), waiting()]).toEqual([false, game.before - 1]);
  });

  test('or come along, for a price; she who was promised something reminds him of it', async () => {
    const awaited = () => {
      const { steyedb } = stranger(1)();
      // Makes her the one whom the player has chosen, which is what her reproach for being late
      // depends on.
      getProfileDb()!.iselectbeautyid = steyedb.ibeautyid;
      return { steyedb };
    };
    const game = await meet(proto.TRAVEL_GRID_NEW_PIERCING_EYE, awaited);
    const { ibeautyid } = getTravelGridLastEvent()!.steyedb!;
    expect(game.node('talk')?.text).toContain('迟到');
    await game.tap('beautyarea');
    await game.tap('beautyarea');
    await game.run(1);
    expect(game.node('yesnocommonpanel')?.text).toContain(`结识${getBeautyName(ibeautyid)}`);
    await game.tap('okbtn');
    await game.run(1);
    // She has been won, yet the event still waits, unlike after a refusal.
    expect([getBeautyDb(ibeautyid) !== null, waiting()]).toEqual([true, game.before]);
  });

  // The number is how many events are gone afterwards: ok keeps the event, cancel gives it up. The
  // panel closes both times.
  test.each([
    ['okbtn', 0],
    ['cancelbtn', 1],
  ])('whoever leaves is asked whether to keep it: %s', async (answer, gone) => {
    const game = await meet(proto.TRAVEL_GRID_NEW_PIERCING_EYE);
    await game.tap('backbtn');
    await game.run(0.5);
    await game.tap(answer);
    await game.run(1);
    expect([panel().isShowing(), waiting()]).toEqual([false, game.before - gone]);
  });
});
