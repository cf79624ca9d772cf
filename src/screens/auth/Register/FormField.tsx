import { useEffect, useRef, useState, type ComponentProps, type ComponentType } from 'react';
import type { TextInput } from 'react-native';

import { Input } from '../../../components/inputs/Input';
import type { RegistrationState } from './useRegistration';
import type { RegistrationForm } from './registrationForm';

interface Props extends ComponentProps<typeof Input> {
  as?: ComponentType<ComponentProps<typeof Input>>;
  name: keyof RegistrationForm;
  registration: RegistrationState;
}

/** The form is longer than the screen: the first field to correct comes into view with the focus. */
export function FormField({ as: Field = Input, name, registration, ...props }: Props) {
  const { form, change, errors } = registration;
  const field = useRef<TextInput>(null);
  const [formerErrors] = useState(errors);
  const isToCorrect = errors !== formerErrors && Object.keys(errors)[0] === name;

  useEffect(() => {
    if (isToCorrect) field.current?.focus();
  }, [errors, isToCorrect]);

  return (
    <Field
      ref={field}
      value={form[name]}
      onChangeText={(text) => change({ [name]: text })}
      error={errors[name]}
      {...props}
    />
  );
}
