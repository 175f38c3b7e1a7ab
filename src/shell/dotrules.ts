import type { DotRules } from './dots';

export interface Rule {
  /** Name of a node above the button; empty for any. */
  readonly above: string;
  readonly isDue: DotRules[string];
}

const files = import.meta.glob<{ dots: DotRules }>('../**/*.dots.ts', { eager: true });

/** Every feature's rules, by the button's own name. */
export const rules = new Map<string, Rule[]>();
for (const [path, isDue] of Object.values(files).flatMap((file) => Object.entries(file.dots))) {
  const [name, above = ''] = path.split('/').reverse();
  rules.set(name, [...(rules.get(name) ?? []), { above, isDue }]);
}
