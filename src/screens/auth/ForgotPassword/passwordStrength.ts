const SIGNS = [/.{8}/s, /.{12}/s, /[A-Z]/, /[a-z]/, /[0-9]/, /[^A-Za-z0-9]/];

const LEVELS = [
  { upTo: 2, label: 'Faible', color: 'danger', width: '33%' },
  { upTo: 4, label: 'Moyen', color: 'warning', width: '66%' },
  { upTo: SIGNS.length, label: 'Fort', color: 'success', width: '100%' },
] as const;

/** One point for each good sign. It is advice: only the length of 8 is asked for. */
export function passwordStrength(password: string) {
  const score = SIGNS.filter((sign) => sign.test(password)).length;
  return LEVELS.find(({ upTo }) => score <= upTo) ?? LEVELS[0];
}
