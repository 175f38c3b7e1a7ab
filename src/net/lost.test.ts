/*
 * Plays whole screens against a gateway in the same process and cuts the line at chosen moments,
 * to see that a player neither pays twice nor pays a price he hasn't read. `deaf` lets the server
 * act but loses its answers, `offline` keeps the requests from it, and `slow` delays the answers.
 * What was paid is read from the server's own record of the player, what he was told from toasts
 * and nodes. The first half covers free offers and single requests, the second half a table of
 * screens whose buttons change their meaning after the first deed.
 */
import { describe, expect, it, vi } from 'vitest';
import { PlainServer } from '../../gateway/doors/plain';
import type { Gateway } from '../../gateway/gateway';
import type { Settings } from '../../gateway/settings';
import { DAY } from '../../gateway/store/clock';
import { play } from '../../tests/game';
import type { pvemainscene } from '../campaign/map/pvemainscene';
import { getTravelRandGrid } from '../data/configdata';
import { getOwnPet, getTravelGridLastEvent } from '../data/datamanager';
import { MINUTE } from '../data/times';
import {
  BUY_VIT,
  create,
  INSTANCE_LUBAN_A,
  ITEMID_ADVANCED_WANTED,
  ITEMID_PRISON_COIN,
  ITEMID_PRISON_CURE_BADGE,
  ITEMID_SHELL_MONEY,
  ITEMID_TALENT_POINT,
  ParamWrapper_SORP,
  PRISON_BOX_COIN,
  PRISON_BOX_SHELL_MONEY,
  TASK_TYPE_MAIN,
  TLeagueSkillUpDbSchema,
  TPrisonBoxListInfoSchema,
  type TPrisonRoleInfo,
  TPrisonRoleInfoSchema,
  TRAVEL_GRID_NEW_PIERCING_EYE,
} from '../proto';
import { getCurrentSceneScript } from '../shell/navigation';
import { ask } from './ask';

type Game = Awaited<ReturnType<typeof play>>;
const playerOf = ({ gateway }: Game) => gateway.everyone(1)[0];

/** Screens that offer something for nothing, once: the way there, the button, and where it says so. */
const offers = {
  'the mystery shop': { scene: 'MysteryShopScene', button: 'btnRefresh', sign: 'btnRefresh' },
  'the quick fight': { panel: 'pve/pvequickkillpanel', button: 'btnQuickKill', sign: 'lblTip' },
  'the golden poster': { scene: 'WantedScene', button: 'btnAdvanceTear1', sign: 'btnAdvanceTear1' },
};

/**
 * The items are granted before the first scene, and without a `Server` the game plays against its
 * own gateway. `PlainServer` is passed where a repeated request would be carried out again.
 */
async function open({ scene, panel }: { scene?: string; panel?: string }, Server?: typeof Gateway) {
  const items = { [ITEMID_SHELL_MONEY]: 10_000, [ITEMID_ADVANCED_WANTED]: 50 };
  const game = await play({ level: 60, chapter: 8, items }, Server);
  // A free draw has come due, and the city asks for it.
  game.later(2 * DAY);
  await game.go('MainScene');
  if (scene) await game.go(scene);
  if (panel) await game.open(panel);
  await game.run(1);
  return game;
}

/** Taps, and no answer comes to anything that follows from it. */
const lose = (game: Game, button: string) =>
  game.deaf(async () => {
    await game.tap(button);
    await game.run(3);
  });

describe.each(Object.entries(offers))('when the answers to a free offer get lost, %s', (_, offer) => {
  it('keeps it free for the second tap, however late, and gives it once', async () => {
    const game = await open(offer);
    expect(game.node(offer.sign)?.text).toContain('免费');
    await lose(game, offer.button);
    game.later(10 * MINUTE);
    const { login } = game.gateway.everyone(1)[0];
    // Copied after the lost tap, so it already holds what the first one gave. The second tap may
    // neither add to it nor take a price from it. Without the clone the live record would be
    // compared with itself.
    const before = structuredClone(login.mitemcategory);
    await game.tap(offer.button);
    await game.run(3);
    expect(login.mitemcategory).toEqual(before);
  });

  it('says how things stand with the next sign of life', async () => {
    const game = await open(offer);
    await lose(game, offer.button);
    // Sent in the background without a callback. Any request that gets through gives the client
    // the chance to fetch how things stand, and the sign has to follow without another tap.
    ask(ParamWrapper_SORP.CMD_HEARTBEAT, {}, undefined, { waiting: false });
    await game.run(2);
    expect(game.node(offer.sign)?.text ?? '').not.toContain('免费');
  });
});

describe('at somebody else’s server, which does everything as often as it comes', () => {
  // `posters` is what a single tap costs. The free offers cost none, so there the purse must stay
  // as it was.
  const deeds = {
    ...Object.fromEntries(Object.entries(offers).map(([name, offer]) => [name, { ...offer, posters: 0 }])),
    'ten golden posters': { scene: 'WantedScene', button: 'btnAdvanceTear10', posters: 10 },
  };
  it.each(Object.entries(deeds))('one tap is paid once, and the next waits until its player knows: %s', async (_, deed) => {
    const game = await open(deed, PlainServer);
    const player = playerOf(game);
    const purse = () => [ITEMID_SHELL_MONEY, ITEMID_ADVANCED_WANTED].map((id) => player.count(id));
    // Read before the lost tap. For ten posters the count has to end 10 lower, not 20, although
    // the button is tapped twice.
    const [jade, posters] = purse();
    await lose(game, deed.button);
    await game.tap(deed.button);
    await game.run(2);
    expect([game.toast(), ...purse()]).toEqual([expect.stringMatching('先前那一下.*看一眼'), jade, posters - deed.posters]);
  });

  // An empty string in the last column means that no toast is shown. The wording depends on what
  // the client can find out: with `deaf` the draw shows in the fetched state, with `offline`
  // nothing has changed and a "perhaps" is left.
  it.each<[string, typeof Gateway | undefined, 'deaf' | 'offline', string]>([
    ['what has come of it', PlainServer, 'deaf', '刚才那一下其实办成了，抽到的已收好，看一眼再点'],
    ['no more than a guess where nothing has', PlainServer, 'offline', '刚才那一下也许办成了，看一眼再点'],
    ['nothing at our own, where the next tap is not paid again', undefined, 'deaf', ''],
  ])('before he taps again, a sign of life tells whoever has drawn in vain %s', async (_, Server, way, words) => {
    const game = await open({ scene: 'WantedScene' }, Server);
    await game[way](async () => {
      await game.tap('btnAdvanceTear10');
      await game.run(3);
    });
    ask(ParamWrapper_SORP.CMD_HEARTBEAT, {}, undefined, { waiting: false });
    await game.run(1);
    expect(game.toast()).toBe(words);
  });

  const { CMD_BUY_PROFILE_INFO, CMD_BUY_SALE_ITEM, CMD_CHANGE_ROLE_NAME, CMD_GET_TASK_LIST } = ParamWrapper_SORP;
  // Goes out from code, with no tap before it and no callback, so nobody is told about its loss.
  const buy = () => ask(CMD_BUY_SALE_ITEM, { isaleid: 1, ibuynum: 1 });
  const fight = (game: Game) => game.tap('okbtn');
  const live = () => ask(ParamWrapper_SORP.CMD_HEARTBEAT, {}, undefined, { waiting: false });
  const list = () => ask(CMD_GET_TASK_LIST, { itasktype: TASK_TYPE_MAIN });
  it.each<[string, (game: Game) => unknown, () => void, string]>([
    ['nobody who has made none', buy, live, ''],
    ['whoever fights with the line-up that he has just confirmed', fight, live, '刚才那一下也许办成了，看一眼再点'],
    ['he, too, whose screen asks for something by itself', fight, list, '刚才那一下也许办成了，看一眼再点'],
  ])('of a tap that got lost hears %s', async (_, act, next, words) => {
    const game = await play({ level: 60, chapter: 11 }, PlainServer);
    // Three levels are won, so there is one to fight. The button below leads to the line-up, whose
    // `okbtn` is tapped once the line is cut.
    await enterSecretLand(game, 3);
    await game.tap('btnFight', 0);
    await game.run(5);
    await game.offline(async () => {
      act(game);
      await game.run(5);
    });
    next();
    await game.run(1);
    expect(game.toast()).toBe(words);
  });

  // A request that still lacks its callback, so that the table can name two of them and the test
  // decides who listens.
  type Wish = (onDone: () => void) => void;
  const [ware, other] = [1, 2].map(
    (isaleid): Wish =>
      (onDone) =>
        ask(CMD_BUY_SALE_ITEM, { isaleid, ibuynum: 1 }, onDone),
  );
  const [nick, otherNick] = ['沈青灯', '柳三更'].map(
    (schgname): Wish =>
      (onDone) =>
        ask(CMD_CHANGE_ROLE_NAME, { schgname }, onDone),
  );
  const strength: Wish = (onDone) => ask(CMD_BUY_PROFILE_INFO, { ibuytype: BUY_VIT, ibuynums: 1 }, onDone);
  const look: Wish = (onDone) => ask(CMD_GET_TASK_LIST, { itasktype: TASK_TYPE_MAIN }, onDone);
  // The last column tells whether the second request succeeds. Two different wares may follow each
  // other when the state shows that the first was not sold. The same purchase twice may not, since
  // nothing tells a repeated wish from a new one.
  it.each<[string, 'offline' | 'deaf', Wish, Wish, boolean]>([
    ['another ware is sold when nothing has come of the first', 'offline', ware, other, true],
    ['and none once the first has been paid', 'deaf', ware, other, false],
    ['nobody pays for another name once he has had the free one', 'deaf', nick, otherNick, false],
    ['nobody buys again what may be on its way', 'offline', strength, strength, false],
    ['whoever only looks is answered', 'deaf', look, look, true],
  ])('after a lost answer %s', async (_, way, first, next, isDone) => {
    const game = await play({ level: 60, chapter: 8, items: { [ITEMID_SHELL_MONEY]: 10_000 } }, PlainServer);
    await game.open('mainscene/settingspanel');
    await game[way](() => {
      // An empty callback still counts as a listener: `ask` passes a reply handler on when it has
      // been given at least one of its callbacks.
      first(() => {});
      return game.run(1);
    });
    const done = vi.fn();
    next(done);
    await game.run(1);
    // `done` is the success callback, so a refusal and a request held back both count as 0 calls.
    expect(done).toHaveBeenCalledTimes(Number(isDone));
  });
});

/**
 * Changes the tower's record on the server after a first visit, then leaves and comes back, so
 * that the scene starts from the changed record.
 */
async function enterTower(game: Game, change: (role: TPrisonRoleInfo) => void): Promise<void> {
  await game.go('PrisonScene');
  change(playerOf(game).record(TPrisonRoleInfoSchema));
  await game.go('PrisonEnterScene');
  await game.go('PrisonScene');
  await game.run(1);
}

/** So many levels there are won, and one try is left that costs nothing. */
async function enterSecretLand(game: Game, imaxlv: number): Promise<void> {
  // Set on the server before the scene opens. The one free try is what makes the second deed
  // differ from the first: it would have to be paid.
  Object.assign(playerOf(game).touch('minstancedb', INSTANCE_LUBAN_A), { imaxlv, ipktimes: 2, istillfreetimes: 1 });
  await game.go('PveMainScene');
  await game.open('pvefb/pvechallengepanel', false, INSTANCE_LUBAN_A);
}

interface Kind {
  readonly settings?: Partial<Settings>;
  open(game: Game): Promise<unknown>;
  /** The way to a deed, and to the next one of its kind; a number tells which of several equal buttons. */
  readonly first: string[];
  readonly next: string[];
  /** What is seen then, where; nothing where it has gone. */
  readonly seen: readonly [name: string, text?: string];
}
/** Screens on which the next of several equal buttons does something else, or for another price, once the first has been tapped. */
const kinds: Record<string, Kind> = {
  'six boxes on the road': {
    settings: { events: [TRAVEL_GRID_NEW_PIERCING_EYE] },
    async open(game) {
      await game.go('PveMainScene');
      const { irandtype, irandidx } = getTravelGridLastEvent()!;
      const { encounters } = getCurrentSceneScript() as unknown as pvemainscene;
      encounters.disposeEvent(true, getTravelRandGrid(irandtype, irandidx)!);
      await game.run(1);
    },
    first: ['btn1'],
    next: ['btn2'],
    seen: ['btn1'],
  },
  'boxes of the tower': {
    async open(game) {
      // Three boxes that differ in price or currency, so opening another one than was meant shows
      // in what the player owns. After the first has been opened two are left, the number that
      // `seen` looks for.
      const prices = [
        [PRISON_BOX_COIN, 90],
        [PRISON_BOX_COIN, 70],
        [PRISON_BOX_SHELL_MONEY, 50],
      ];
      const vbox = prices.map(([iopentype, iopenprice]) => ({ iawardid: 17, iawardnum: 1, iopentype, iopenprice }));
      await enterTower(game, ({ mboxlist }) => {
        mboxlist[2] = create(TPrisonBoxListInfoSchema, { vbox });
      });
      await game.tap('boxbtn');
      await game.tap('choicebtn2');
    },
    first: ['btnopen 0', 'okbtn'],
    next: ['btnopen 1', 'okbtn'],
    seen: ['boxdescpanel', '共2只宝箱'],
  },
  'the altar of the tower': {
    async open(game) {
      await enterTower(game, (role) => {
        role.imaxlvl = 5;
        // Takes in the generals in the server's record and those that the client holds, so both
        // sides agree that everybody is down and two of them can be revived one after the other.
        const people = [playerOf(game).login.mallgeneral, getOwnPet()!].flatMap((each) => Object.values(each));
        for (const general of people) general.iprisoncurhp = 0;
      });
      await game.tap('penetraliumbtn');
      await game.tap('choicebtn1');
    },
    first: ['pvelinehead 0', 'resurrectionbtn'],
    next: ['pvelinehead 1', 'resurrectionbtn'],
    seen: ['mechanismpanel1and2/lblPrice', '3'],
  },
  'skills of the league': {
    settings: { league: '慢慢来' },
    async open(game) {
      // Written straight into the server's profile before the league's scene is entered.
      const { mleagueskillup } = playerOf(game).profile.stleagueselfdatadb!;
      for (const iskillid of [11001, 12001]) mleagueskillup[iskillid] = create(TLeagueSkillUpDbSchema, { iskillid, ilevel: 3 });
      await game.go('LeagueMainScene');
      await game.open('league/leagueskillpanel');
    },
    first: ['resetskillbtn', 'okbtn'],
    next: ['cancelbtn', 'toggleCareer_2', 'resetskillbtn', 'okbtn'],
    seen: ['lblCost', 'X 50'],
  },
  'secret lands': {
    open: (game) => enterSecretLand(game, 20),
    first: ['btnGetAward 0'],
    next: ['btnGetAward 1'],
    seen: ['pvechallengemodule', '剩余0'],
  },
  'a fight after a sweep': {
    settings: { vip: 12 },
    // Sweep and fight draw on the same tries: the sweep uses the free one, so the fight behind the
    // next button would no longer be free.
    open: (game) => enterSecretLand(game, 3),
    first: ['btnGetAward 0'],
    next: ['btnFight 0', 'okbtn'],
    seen: ['pvechallengemodule', '剩余0'],
  },
  talents: {
    // The 5 taps here and the one in `first` make 6, the number that `seen` expects. The 8 points
    // granted by `visit` leave 2, so the next tap isn't stopped by a lack of them.
    async open(game) {
      await game.open('petmainscene/pettalentpanel');
      // So many points open the second talent.
      for (let point = 0; point < 5; point++) await game.tap('addbtn', 0);
    },
    first: ['addbtn 0'],
    next: ['addbtn 1'],
    seen: ['pettalentpanel', '：6'],
  },
};

/**
 * A copy from the server's side: the record goes on changing, and a later comparison needs the old
 * values. Talents are included because a spent point shows there as well.
 */
function owned(game: Game) {
  const { mitemcategory, sttalentdb } = playerOf(game).login;
  return structuredClone([mitemcategory, sttalentdb]);
}
/**
 * The fixed date and the same items make two visits comparable, which the test with two games
 * relies on. A kind's settings come last and win over these.
 */
async function visit({ settings, open }: Kind): Promise<Game> {
  const items = {
    [ITEMID_SHELL_MONEY]: 500,
    [ITEMID_PRISON_COIN]: 500,
    [ITEMID_PRISON_CURE_BADGE]: 50,
    [ITEMID_TALENT_POINT]: 8,
  };
  const game = await play({ level: 60, chapter: 11, date: '2026-03-03T12:00:00+08:00', items, ...settings });
  await open(game);
  return game;
}
async function tapAll(game: Game, names: string[]): Promise<void> {
  // 'btnopen 1' becomes a tap on the second node named `btnopen`; 'okbtn' has no number and is
  // tapped without a place. A node's name may therefore hold no space.
  for (const [name, place] of names.map((each) => each.split(' '))) {
    await game.tap(name, place === undefined ? undefined : Number(place));
  }
  await game.run(1);
}

it.each(Object.entries(kinds))('after a lost answer nobody pays what he hasn’t read: %s', async (_, way) => {
  const game = await visit(way);
  const before = owned(game);
  await game.deaf(() => tapAll(game, way.first));
  const once = owned(game);
  // Proves that the first deed was done on the server though its answer got lost; otherwise the
  // comparison below would show nothing.
  expect(once).not.toEqual(before);
  await tapAll(game, way.next);
  expect([owned(game), game.toast()]).toEqual([once, expect.stringContaining('看一眼')]);
  const [name, text] = way.seen;
  // Without a `text` the expected value is undefined, which is also what a node that has gone
  // yields.
  expect(game.node(name)?.text).toEqual(text && expect.stringContaining(text));
});

// A point in another talent costs what it did before.
it.each(Object.entries(kinds).filter(([name]) => name !== 'talents'))(
  'while an answer is awaited nobody pays what he hasn’t read: %s',
  async (_, way) => {
    // The patient player does the first deed alone and waits for his answer. What he owns then is
    // the measure for the second game, where the next buttons are tapped too while the answers are
    // still slow.
    const patient = await visit(way);
    await tapAll(patient, way.first);
    const once = owned(patient);
    const game = await visit(way);
    await game.slow(async () => {
      await tapAll(game, way.first);
      // What the next tap would open may not come before the answer.
      await tapAll(game, way.next).catch(() => {});
    });
    // Compared after the slow answers: the second round of taps must have cost and brought
    // nothing.
    expect(owned(game)).toEqual(once);
  },
);
