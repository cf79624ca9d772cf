// Native animations take their time, but nothing moves: a view stands where it is laid out.

interface Config {
  toValue?: number;
  frames?: number[];
  /** -1: without end. */
  iterations?: number;
}
type OnEnd = (result: { finished: boolean; value?: number }) => void;

const running = new Map<number, { value: number; config: Config; onEnd?: OnEnd }>();
const values = new Map<number, number>();

function end(id: number, finished = false): void {
  const animation = running.get(id);
  if (!animation) return;
  running.delete(id);
  const { value, config, onEnd } = animation;
  const last = config.toValue ?? config.frames?.at(-1) ?? 0;
  if (finished) values.set(value, last);
  onEnd?.({ finished, value: last });
}

export const animations = {
  startAnimatingNode(id: number, value: number, config: Config, onEnd?: OnEnd): void {
    running.set(id, { value, config, onEnd });
    const frames = config.frames?.length ?? 20;
    if (config.iterations !== -1) setTimeout(() => end(id, true), (frames * 1000) / 60);
  },
  stopAnimation: end,
  getValue: (value: number, tell: (now: number) => void) => tell(values.get(value) ?? 0),
};
