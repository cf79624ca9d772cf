const STEP = 500;

/** Members rise by a level with every 500 points of experience. */
export function levelOf(experience: number) {
  const points = Math.max(0, Math.floor(experience));
  const within = points % STEP;
  return {
    level: Math.floor(points / STEP) + 1,
    within,
    needed: STEP,
    percent: Math.round((100 * within) / STEP),
  };
}
