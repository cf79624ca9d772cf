/** The digits that tell numbers apart: +261 34 00 000 01 and 034 00 000 01 are the same. */
export const phoneDigits = (phone: string) => phone.replace(/\D/g, '').replace(/^(00)?2610?/, '0');

/** Only the mobile numbers of the country get text messages. */
export const getsSms = (phone: string) => /^03[2-9]\d{7}$/.test(phoneDigits(phone));
