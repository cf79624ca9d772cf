/** The phone could not store or read something. Its own libraries say so in English. */
export class PhoneError extends Error {
  constructor() {
    super(
      "Votre téléphone n'a pas pu enregistrer ces données. Libérez de la place ou redémarrez-le, puis réessayez.",
    );
  }
}

export const byPhone = <Value>(work: Promise<Value>): Promise<Value> =>
  work.catch(() => {
    throw new PhoneError();
  });
