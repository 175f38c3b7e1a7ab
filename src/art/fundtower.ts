/*
 * Paints a tall card with one tower against an evening sky and lights its storeys from the ground
 * upwards. The tower goes on a separate surface first, where it can be darkened without touching
 * the sky, and is then copied onto the card. The window places that come back from drawing it
 * decide afterwards where the lights go.
 */
import type { Picture } from '../engine/picture';
import { curl, fade } from './brush';
import { picture } from './kit/base';
import { blend, glow } from './kit/surface';
import { building, type House, heightOf } from './scenery/building';
import { apart, shine } from './scenery/stage';

/** Storeys that can be lit. */
export const FLOORS = 6;
const TOWER: House = {
  x: 0,
  y: 0,
  wall: 92,
  roof: 'teal',
  floors: FLOORS,
  taper: 0.9,
  high: 32,
  rise: 34,
  terrace: 14,
  pearl: true,
};

/** A tower at nightfall whose storeys are lit from below, one after the other. */
export const fundTower = (lit: number, width = 200, height = 330): Picture =>
  picture(`fundtower/${lit}`, width, height, (brush) => {
    brush.save();
    brush.beginPath();
    brush.roundRect(0, 0, width, height, 8);
    brush.clip();
    brush.fillStyle = blend(brush, 0, 0, 0, height, '#173A48', '#2C6A6E', '#6FA890', '#E0C088');
    brush.fillRect(0, 0, width, height);
    brush.fillStyle = glow(brush, width / 2, height * 0.5, width * 0.9, fade('#FFE8A8', 0.5), fade('#FFE0A0', 0));
    brush.fillRect(0, 0, width, height);
    brush.strokeStyle = fade('#F2E9C4', 0.3);
    brush.lineWidth = 2.2;
    for (const [x, y, turn] of [
      [30, 70, 0],
      [166, 110, 2],
      [26, 176, 4],
      [172, 214, 1],
    ]) {
      curl(brush, x, y, 14, 1.7, turn);
      brush.stroke();
    }
    const ground = height - 22;
    brush.fillStyle = blend(brush, 0, ground - 12, 0, height, '#5E8A6A', '#2E5648');
    brush.beginPath();
    brush.ellipse(width / 2, height + 16, width * 0.8, 46, 0, 0, Math.PI * 2);
    brush.fill();
    // The smaller ratio wins, so the tower fits in both directions; at a width of 200 it never
    // grows beyond 200 / 170, about 1.18.
    const scale = Math.min((height - 34) / heightOf(TOWER), width / 170);
    const own = apart(brush, width, height);
    own.brush.translate(width / 2, ground);
    own.brush.scale(scale, scale);
    const lights = building(own.brush, TOWER);
    // The tint lands only where the tower has already left pixels. With the normal mode the
    // rectangle would cover the sky as well.
    own.brush.globalCompositeOperation = 'source-atop';
    own.brush.fillStyle = fade('#10303C', 0.42);
    own.brush.fillRect(-width, -height * 2, width * 2, height * 2.2);
    brush.drawImage(own.canvas, 0, 0, width, height);
    // The windows of a storey stand side by side.
    const storeys = [...new Set(lights.map(({ y }) => Math.round(y / 12)))].sort((a, b) => b - a);
    // The lights are given in the tower's own units, so its shift and scale are repeated here on
    // the main brush.
    brush.translate(width / 2, ground);
    brush.scale(scale, scale);
    // Storeys are sorted with the largest y first, so index 0 is the lowest one. With `lit` at 2,
    // indexes 0 and 1 shine; 0 lights nothing.
    shine(
      brush,
      lights.filter(({ y }) => storeys.indexOf(Math.round(y / 12)) < lit),
    );
    brush.restore();
  });
