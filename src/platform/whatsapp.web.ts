/** A browser cannot tell whether WhatsApp is there: its site finds the app, or stands in for it. */
export const whatsappTextLink = (text: string) => `https://wa.me/?text=${encodeURIComponent(text)}`;
