import { phoneValidationError } from '../../../utils/phone';

export interface RegistrationForm {
  name: string;
  email: string;
  password: string;
  confirmPassword: string;
  phone: string;
  city: string;
  ageRange: string;
}

export const emptyForm: RegistrationForm = {
  name: '',
  email: '',
  password: '',
  confirmPassword: '',
  phone: '',
  city: 'Antananarivo',
  ageRange: '',
};

type FormErrors = Partial<Record<keyof RegistrationForm, string>>;

/** In the order of the fields: the form scrolls to the first error. */
export function validate(form: RegistrationForm): FormErrors {
  const errors: FormErrors = {};
  if (!form.name.trim()) errors.name = 'Nom requis';
  if (form.email.trim() && !form.email.includes('@')) errors.email = 'Email invalide';
  if (form.password.length < 8) errors.password = '8 caractères minimum';
  if (form.confirmPassword !== form.password) {
    errors.confirmPassword = 'Les mots de passe ne correspondent pas';
  }
  const phoneError = form.phone.trim()
    ? phoneValidationError(form.phone)
    : 'Numéro de téléphone obligatoire';
  if (phoneError) errors.phone = phoneError;
  if (!form.ageRange) errors.ageRange = "Veuillez sélectionner votre tranche d'âge";
  return errors;
}
