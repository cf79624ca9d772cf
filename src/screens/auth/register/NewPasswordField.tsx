/*
 * Puts a strength bar under the password input as soon as something is typed. The strength is
 * worked out from the value prop at each render, so the parent must pass the current value for the
 * bar to follow the typing. Props are spread after autoComplete, which lets a caller override it.
 */
import type { ComponentProps } from 'react';
import { Text, View } from 'react-native';

import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { PasswordInput } from '../PasswordInput';
import { MOST_POINTS, pwdStrength } from './pwdStrength';

/** A field for a new password, with how strong it is under it. */
export function NewPasswordField(props: ComponentProps<typeof PasswordInput>) {
  // The bar's width is score over MOST_POINTS: half the points fill 50%.
  const { score, label, color } = pwdStrength(props.value ?? '');
  return (
    <>
      <PasswordInput autoComplete="new-password" {...props} />
      {props.value ? (
        <View style={styles.strength}>
          <View style={styles.track}>
            <View
              style={[
                styles.bar,
                { width: `${(score / MOST_POINTS) * 100}%`, backgroundColor: Colors[color] },
              ]}
            />
          </View>
          {label ? <Text style={[styles.label, { color: Colors[color] }]}>{label}</Text> : null}
        </View>
      ) : null}
    </>
  );
}

/**
 * The negative margin pulls the bar up, closer to the input.
 */
const styles = themedStyles(() => ({
  strength: { gap: Spacing.xs, marginTop: -Spacing.sm, marginBottom: Spacing.md },
  track: { height: 4, overflow: 'hidden', borderRadius: 2, backgroundColor: Colors.bgCardDeep },
  bar: { height: 4, borderRadius: 2 },
  label: { fontFamily: Typography.sansMedium, fontSize: 13 },
}));
