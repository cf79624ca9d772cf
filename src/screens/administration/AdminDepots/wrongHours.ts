export const wrongHours = (day: string) =>
  `Horaires du ${day} incomplets ou invalides (au moins un créneau requis, fin après le début).`;
