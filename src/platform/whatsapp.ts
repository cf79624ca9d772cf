/** Opens WhatsApp with a text for whomever the member chooses. */
export const whatsappTextLink = (text: string) =>
  `whatsapp://send?text=${encodeURIComponent(text)}`;
