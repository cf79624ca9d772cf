const DAY = 24 * 3600 * 1000;

/** Runs of days, written as dates, on which a member read. Yesterday's run still lasts today. */
export function streak(days: string[], now = Date.now()) {
  const numbers = [...new Set(days)].map((day) => Date.parse(day) / DAY).sort((a, b) => a - b);
  let run = 0;
  let longest = 0;
  numbers.forEach((day, index) => {
    run = day === (numbers[index - 1] ?? NaN) + 1 ? run + 1 : 1;
    longest = Math.max(longest, run);
  });
  const isActive = (numbers.at(-1) ?? -Infinity) >= Math.floor(now / DAY) - 1;
  return {
    current_streak_days: isActive ? run : 0,
    longest_streak_days: longest,
    is_active: isActive,
  };
}
