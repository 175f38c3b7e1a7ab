/*
 * Plays the kite outings from end to end: the client runs against a gateway in the same process,
 * and the tests tap nodes by name and move the clock. launch puts the player's own kite in the
 * air, flyAlong boards somebody else's, and sendSomebodyTo fills a seat there. Results are read
 * from the screen, from the client's data and, for seats, from the gateway's own world. The waits
 * matter, because replies, panels and the two-second departure need running time before the next
 * tap.
 */
import { expect, it, vi } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { kiteOf } from '../../../gateway/world/kites';
import { play } from '../../../tests/game';
import { getPetName, getServerTime, getUin, getZoneID, ownGenerals } from '../../data/datamanager';
import { setUserDb } from '../../data/userdata';
import { services, stage } from '../../engine';
import { reqFriendProcRequest } from '../../net/requestprotocol';
import {
  create,
  FLYING_KITE_NORMAL,
  FLYING_KITE_OPEN,
  HOT_DATA_FLYING_KITE_OVER_TIME,
  HOT_DATA_FLYING_KITE_PLAYER_ID,
  HOT_DATA_FLYING_KITE_PLAYER_ZONE,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  THotDataInfoSchema,
} from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import { deckdesk } from './deckdesk';
import type { deckscene } from './deckscene';
import type { flygledeplatformscene } from './flygledeplatformscene';
import { flygledeship } from './flygledeship';
import { heldKite, travels } from './kites';
import { movesAlong, wayOf } from './route';

const TRAVELLER = {
  date: '2026-02-17T10:00:00+08:00',
  level: 40,
  chapter: 8,
  items: { [ITEMID_SHELL_MONEY]: 5000, [ITEMID_MONEY]: 1_000_000, 20035: 1, 20036: 1 },
};

/**
 * Starts from the meadow without a kite of one's own, so btnStartFlyGlede opens the start panel.
 * The list of free seats appears only if there are any, hence the check before closing it. Five
 * seconds at the end outlast the departure and the change of scene.
 */
async function launch() {
  const game = await play(TRAVELLER);
  await game.go('FlyGledePlatformScene');
  await game.run(2);
  if (game.node('flygledeplatformActionslistpanel')) await game.tap('btnclose');
  await game.tap('btnStartFlyGlede');
  await game.tap('btnStart_bamboo');
  await game.run(5);
  return game;
}

it('launches a kite and lands on its deck', async () => {
  const game = await launch();
  expect(stage.sceneName).toBe('DeckScene');
  expect(travels()!.iifopen).toBe(FLYING_KITE_OPEN);
  expect(game.node('yesnocommonpanel')!.text).toContain('纸鸢升空');

  // Who may board stays as the server has it, when the wish is lost on the way.
  await game.tap('btnclose');
  // Traced from a ticked box: the first tap unticks it and the server agrees. The offline tap
  // ticks it again, the request fails within the sixty seconds, and the box returns to unticked.
  const { tglPublic } = getCurrentSceneScript() as deckscene;
  const { checked } = tglPublic;
  await game.tap('tglPublic');
  expect(tglPublic.checked).toBe(!checked);
  await game.offline(async () => {
    await game.tap('tglPublic');
    await game.run(60);
  });
  expect(tglPublic.checked).toBe(!checked);

  // Lists of other servers have the player's own kite among those in the air.
  await game.go('FlyGledePlatformScene');
  await game.run(1);
  await game.tap('btnclose');
  await game.run(1);
  // One entry, due to land in sixty seconds, replaces whatever the server listed. It has to be
  // stored before the panel opens.
  const mhotdata = {
    [HOT_DATA_FLYING_KITE_PLAYER_ZONE]: String(getZoneID()),
    [HOT_DATA_FLYING_KITE_PLAYER_ID]: getUin(),
    [HOT_DATA_FLYING_KITE_OVER_TIME]: String(getServerTime() + 60),
  };
  setUserDb('leaguehotData', [create(THotDataInfoSchema, { mhotdata })]);
  await game.open('flygledeplatform/flygledeplatformActionslistpanel');
  await game.tap('btnEnter');
  await game.run(5);
  // A plain look at one's own kite only refreshes the meadow. Reaching the deck shows that
  // entering from the list goes further.
  expect([stage.sceneName, heldKite()!.suin]).toEqual(['DeckScene', getUin()]);
});

type Game = Awaited<ReturnType<typeof play>>;
/**
 * Asks the gateway's world and not the client, so it also sees passengers who came after the
 * client's last look. It is undefined if no such kite exists.
 */
const passengers = (game: Game, { izoneid, suin }: { izoneid: number; suin: string }) =>
  kiteOf(game.gateway, `${izoneid}_${suin}`)?.info.mplayer;

/** Onto a kite in the sky with room for somebody, a small one if there is any. */
async function flyAlong(game: Game): Promise<void> {
  await game.go('FlyGledePlatformScene');
  await game.run(2);
  if (game.node('flygledeplatformActionslistpanel')) await game.tap('btnclose');
  const ships = stage.scene!.getComponentsInChildren(flygledeship);
  const hasRoom = ({ entry }: flygledeship) => {
    // Places count from 1, and a free one has no entry in the map.
    const seats = entry && passengers(game, entry);
    return seats && Array.from({ length: 10 }, (_, i) => i + 1).some((place) => !seats[place]);
  };
  const small = ({ entry }: flygledeship) => entry?.itype === FLYING_KITE_NORMAL;
  // A hidden ship may still hold an earlier entry, since the meadow switches its node off without
  // clearing it. So active nodes are picked out first.
  const open = ships.filter(({ node }) => node.active).filter(hasRoom);
  await game.tap((open.find(small) ?? open[0]).node.name);
  await game.run(5);
  expect(stage.sceneName).toBe('DeckScene');
}
/**
 * Nodes are tapped by name, so the desk is renamed to make it the one that is found. The explicit
 * error tells a missing seat from a failed tap.
 */
async function sendSomebodyTo(game: Game, desk: deckdesk | undefined): Promise<void> {
  if (!desk) throw new Error('the kite is full');
  desk.node.name = 'free';
  await game.tap('free');
  await game.tap('btnExecute');
  await game.tap('okbtn');
  await game.run(1);
}

// Runs once with each server, which must both behave alike towards the client.
it.each([Gateway, PlainServer])('boards a kite in the sky with a general, who is away until it lands (%o)', async (Server) => {
  const game = await play(TRAVELLER, Server);
  await flyAlong(game);
  expect(travels()!.ijourneynums).toBe(0);
  const desk = stage.scene!.getComponentsInChildren(deckdesk).find(({ idx }) => !heldKite()!.mplayer[idx])!;
  await sendSomebodyTo(game, desk);
  const seat = heldKite()!.mplayer[desk.idx];
  // Yields the ids of generals marked as flying; the empty array drops the others from the result.
  const away = () => ownGenerals().flatMap(({ bfly, iid }) => (bfly ? iid : []));
  expect([away(), travels()!.igamegrade]).toEqual([[seat.igeneralid], seat.iaddscore]);
  expect(game.node('pvetrophypanel')).not.toBeNull();
  const { iovertime } = heldKite()!;
  await game.go('FlyGledePlatformScene');
  expect([away(), travels()!.ijourneynums]).toEqual([[seat.igeneralid], 1]);
  // Goes one second past the landing: with 600 seconds left the clock moves by 601. The general's
  // name in the panel then shows that he can be chosen again.
  game.later(iovertime - getServerTime() + 1);
  await game.open('flygledeplatform/platformtravelmannerpanel');
  expect(game.node('platformtravelmannerpanel')!.text).toContain(getPetName(seat.igeneralid));
});

it('shows who was quicker when a seat has been taken meanwhile', async () => {
  const game = await play(TRAVELLER);
  await flyAlong(game);
  // The client's picture of the kite is taken once and grows old while the gateway's passengers
  // change. A desk that is empty here and occupied there is what the test needs.
  const seen = heldKite()!;
  const takenSince = ({ idx }: deckdesk) => !seen.mplayer[idx] && passengers(game, seen)?.[idx];
  const desks = stage.scene!.getComponentsInChildren(deckdesk);
  // Waits minute by minute, for two hours at most, until somebody has taken such a seat. If nobody
  // has, sendSomebodyTo throws.
  for (let minutes = 0; minutes < 120 && !desks.some(takenSince); minutes++) game.later(60);
  const desk = desks.find(takenSince);
  await sendSomebodyTo(game, desk);
  expect(game.toast()).toContain('有人了');
  // The refusal also brings news: the desk now shows the guest who was quicker.
  expect(desk?.guest.active).toBe(true);
  expect(game.node('platformtravelmannerpanel')).toBeNull();
  // Later his face says so, too.
  await game.run(5);
  // The first toast must be gone, or the next check could pass on the old text.
  expect(game.toast()).toBe('');
  await game.tap('free/pethead');
  expect(game.toast()).toContain('有人了');
});

it('asks friends aboard', async () => {
  const game = await play(TRAVELLER);
  // The reply arrives only while the game runs, so run is started inside the promise and the
  // friendship is settled before the meadow opens.
  await new Promise<void>((done) => {
    reqFriendProcRequest(true, { '1_900005': true }, () => done());
    void game.run(1);
  });
  await game.go('FlyGledePlatformScene');
  await game.run(2);
  if (game.node('flygledeplatformActionslistpanel')) await game.tap('btnclose');
  await game.tap('btnStartFlyGlede');
  await game.tap('btnStart_bamboo');
  await game.run(5);
  await game.tap('btnclose');
  await game.tap('btnShare');
  await game.tap('btnFriend');
  await game.run(1);
  // Nobody is ticked yet, so this invitation has to fail with the hint and leave the picker open
  // for the second try.
  await game.tap('btnInvite');
  expect(game.toast()).toContain('请先勾选');
  await game.tap('tglOneKeySelect');
  await game.tap('btnInvite');
  expect(game.toast()).toContain('分享出去了');
  await game.run(1);
  expect(game.node('selectfriendspanel')).toBeNull();
});

it('a friend who flies by calls for ten seconds, and takes the player along', async () => {
  const game = await play(TRAVELLER);
  // Befriends fifty players, 900001 to 900050 in zone 1, so that some of them are likely to be
  // flying.
  const everybody = Object.fromEntries(Array.from({ length: 50 }, (_, i) => [`1_${900_001 + i}`, true]));
  await new Promise<void>((done) => {
    reqFriendProcRequest(true, everybody, () => done());
    void game.run(1);
  });
  const visit = async () => {
    await game.go('FlyGledePlatformScene');
    await game.run(2);
    // The caller's box is offered when the list closes, so this tap is required and not mere
    // tidying.
    await game.tap('btnclose');
    await game.run(1.5);
  };
  await visit();
  const called = game.node('sharetipbox')!.text;
  await game.run(13);
  // After thirteen more seconds the call is over and the box is back at its resting place.
  expect(game.node('sharetipbox')!.x).toBe(-390);
  // Nobody calls twice.
  await visit();
  expect(game.node('sharetipbox')!.text).not.toBe(called);
  await game.tap('btnAccept');
  await game.run(5);
  expect(stage.sceneName).toBe('DeckScene');
});

it('tells first how the own kite has fared, however slow the line is, and then of others', async () => {
  const game = await launch();
  await game.go('MainScene');
  game.later(3 * 3600);
  const { http } = services;
  // Holds requests back instead of sending them. Meanwhile the one-second look around ends, which
  // lowers the scene's count of awaited things from 2 to 1, and the news of the kite comes last.
  const held: (() => void)[] = [];
  services.http = (request) => {
    held.push(() => http(request));
    return { abort() {} };
  };
  await game.go('FlyGledePlatformScene');
  await game.run(1);
  // The real line is restored before the held requests go out, so whatever they lead to is sent
  // directly.
  services.http = http;
  for (const send of held) send();
  await game.run(1);
  const [AWARDS, LIST] = ['travelplayawardpanel', 'flygledeplatformActionslistpanel'];
  expect([game.node(AWARDS), game.node(LIST)]).toEqual([expect.anything(), null]);
  await game.tap(game.node('btnclose') ? 'btnclose' : 'blacklayer');
  await game.run(1);
  // Closing the awards is what asks for the list, so the two never compete for the screen.
  expect([game.node(AWARDS), game.node(LIST)]).toEqual([null, expect.anything()]);
});

it('marks the way on deck when the own kite has landed', async () => {
  const game = await launch();
  await game.go('FlyGledePlatformScene');
  await game.run(2);
  // Without a line no reply can bring the mark; it has to come from the clock in the scene's
  // update.
  await game.offline(async () => {
    game.later(3 * 3600);
    await game.run(1);
  });
  expect(game.node('btnStartFlyGlede')?.text).toBe('登船 ！');
});

it('waits for no landing that was over before the player looked', async () => {
  const game = await launch();
  await game.go('FlyGledePlatformScene');
  await game.run(2);
  // With the clock at 1000 this end is 990: neither ahead nor equal to the end awaited before. The
  // scene therefore sets its endTime to 0 and update does nothing.
  heldKite()!.iovertime = getServerTime() - 10;
  (getCurrentSceneScript() as flygledeplatformscene).refreshFlyingKiteDB();
  const { http } = services;
  const sent = vi.fn(http);
  services.http = sent;
  // Each round needs both a new second and a frame, as update skips a second it has already shown.
  for (let second = 0; second < 5; second++) {
    game.later(1);
    await game.run(0.1);
  }
  services.http = http;
  expect([sent.mock.calls.length, game.node('lblCountDown')]).toEqual([0, null]);
});

it('tells whoever has been out often enough before he chooses somebody', async () => {
  const game = await play(TRAVELLER);
  await flyAlong(game);
  const desk = stage.scene!.getComponentsInChildren(deckdesk).find(({ idx }) => !heldKite()!.mplayer[idx])!;
  desk.node.name = 'free';
  // Written into the client's copy only, so the refusal comes at the tap on the seat, before any
  // panel opens.
  travels()!.ijourneynums = 6;
  await game.tap('free');
  expect([game.toast(), game.node('platformtravelmannerpanel')]).toEqual([expect.stringContaining('明日再来'), null]);
});

it('sends whoever comes on deck without a kite to the meadow', async () => {
  const game = await play(TRAVELLER);
  await game.go('DeckScene');
  await game.run(3);
  expect(stage.sceneName).toBe('FlyGledePlatformScene');
});

it('walks to where the score has brought the kite', () => {
  // 150 lies halfway between the first two thresholds. The lengths of the single moves must add up
  // to the same way.
  const way = wayOf(150, [100, 200, 300, 400, 500]);
  expect(way).toBeCloseTo(224.72, 1);
  expect(movesAlong(way).reduce((sum, { length }) => sum + length, 0)).toBeCloseTo(way);
  // 900 is beyond the last threshold of 500 and still ends at a fixed point, while a score of 0
  // gives no moves.
  const end = movesAlong(wayOf(900, [100, 200, 300, 400, 500])).at(-1)!;
  expect([end.x, end.y].map(Math.round)).toEqual([243, -72]);
  expect(movesAlong(wayOf(0, [100]))).toEqual([]);
});
