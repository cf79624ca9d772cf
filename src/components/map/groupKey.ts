const rounded = (degrees: number | string) => Math.round(Number(degrees) * 10000);

/** One key for what stands within about 11 metres: by it page and screen find the same place. */
export const groupKey = ({ lat, lng }: { lat: number | string; lng: number | string }) =>
  `${rounded(lat)}_${rounded(lng)}`;
