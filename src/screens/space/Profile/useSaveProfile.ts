import { members, type OwnProfile } from '../../../api/members';
import { useSend } from '../../../hooks/useSend';

const REFUSALS = new Map<string | undefined, string>([
  ['EMAIL_ALREADY_USED', 'Cet email est déjà utilisé.'],
  ['PSEUDO_ALREADY_USED', 'Ce pseudo est déjà utilisé.'],
]);

type Texts = Parameters<ReturnType<typeof useSend>['send']>[1];

export function useSaveProfile() {
  const { send } = useSend();
  return (changes: Partial<OwnProfile>, texts: Texts) =>
    send(async () => {
      const answer = await members.updateMe(changes);
      return { ...answer, message: answer.message || REFUSALS.get(answer.code) };
    }, texts);
}
