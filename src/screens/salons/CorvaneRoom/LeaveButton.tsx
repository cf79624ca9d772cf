import { Text } from 'react-native';

import { salons, type Salon } from '../../../api/salons';
import { Touch } from '../../../components/buttons/Touch';
import { ask } from '../../../feedback/ask';
import { useClosePage } from '../../../hooks/useClosePage';
import { useSend } from '../../../hooks/useSend';
import { layout, texts } from '../../../theme/texts';
import { Colors } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';

export function LeaveButton({ salon: { uuid, name } }: { salon: Salon }) {
  const { send, isBusy } = useSend();
  const closePage = useClosePage();

  const leave = async () => {
    if (await send(() => salons.leave(uuid), { feel: 'success' })) closePage();
  };
  const askToLeave = () => {
    void haptic('heavy');
    ask('Quitter ce salon ?', 'Vous pourrez le rejoindre à nouveau plus tard.', {
      yes: 'Quitter',
      onYes: leave,
      isDestructive: true,
    });
  };
  return (
    <Touch
      label={`Quitter le salon ${name}`}
      hint="Vous pourrez rejoindre de nouveau plus tard"
      disabled={isBusy()}
      onPress={askToLeave}
      style={[layout.tap, { paddingHorizontal: 8, opacity: isBusy() ? 0.5 : 1 }]}
    >
      <Text maxFontSizeMultiplier={1.4} style={[texts.medium, { color: Colors.danger }]}>
        Quitter
      </Text>
    </Touch>
  );
}
