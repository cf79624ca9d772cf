import { pwdStrength } from './NewPasswordField';
import { emptyForm, validate } from './registrationForm';
import { shortCount } from './WelcomeStep';

const form = {
  ...emptyForm,
  name: 'Onja',
  password: 'abcdefgh',
  confirmPassword: 'abcdefgh',
  phone: '+261 33 12 345 67',
  ageRange: '65+',
};
const format = 'Numéro invalide (format attendu : 034 12 345 67 ou +261 34 12 345 67)';

test.each([
  [{}, {}],
  [{ name: ' ' }, { name: 'Nom requis' }],
  [{ email: '  ' }, {}],
  [{ email: 'onja.mg' }, { email: 'Email invalide' }],
  [{ email: 'onja@' }, {}],
  [{ phone: ' ' }, { phone: 'Numéro de téléphone obligatoire' }],
  [{ phone: '03312345' }, { phone: format }],
  [
    { password: 'abcdefg' },
    {
      password: '8 caractères minimum',
      confirmPassword: 'Les mots de passe ne correspondent pas',
    },
  ],
  [{ ageRange: '' }, { ageRange: "Veuillez sélectionner votre tranche d'âge" }],
])('the form with %j', (changes, errors) => {
  expect(validate({ ...form, ...changes })).toEqual(errors);
});

test.each([
  ['', '0%', undefined],
  ['abc', '0%', undefined],
  ['abcdefgh', '25%', 'Faible'],
  ['abcdefg1', '50%', 'Moyen'],
  ['Abcdefg1', '75%', 'Fort'],
  ['Abcdef 1', '100%', 'Très fort'],
  ['é', '25%', 'Faible'],
])('the password "%s" fills %s of the bar', (password, width, label) => {
  const strength = pwdStrength(password);
  expect([strength.width, strength.label]).toEqual([width, label]);
});

test.each([
  [undefined, '0'],
  [999, '999'],
  [1000, '1.0k'],
  [1549, '1.5k'],
])('%p is shown as %s', (count, text) => {
  expect(shortCount(count)).toBe(text);
});
