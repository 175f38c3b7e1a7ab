import type { Label, Picture, Sprite } from '../../engine';

/** Silk for the first three places, and `text` for everybody else. */
export function showPlace(
  banner: Sprite,
  banners: readonly Picture[],
  lblRank: Label,
  place: number,
  text = String(place),
): void {
  const silk = banners[place - 1];
  banner.node.active = silk !== undefined;
  lblRank.node.active = !silk;
  if (silk) banner.picture = silk;
  lblRank.text = text;
}
