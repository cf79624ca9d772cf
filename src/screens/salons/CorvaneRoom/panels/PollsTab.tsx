import { salonPanels } from '../../../../api/salonPanels';
import type { SalonPanelProps } from '../../shared/useSalon';
import { labelIn, PanelHeader } from './PanelHeader';
import { PanelList } from './PanelList';
import { PollCard } from './PollCard';
import { NO_POLL, PollSheet, type NewPoll } from './PollSheet';
import { usePanelSend } from './usePanelSend';
import { useMyVotes, usePolls } from './usePolls';
import { useWritingSheet } from './useWritingSheet';

export function PollsTab({ salon: { uuid }, isMod, isArchived }: SalonPanelProps) {
  const { send, isBusy } = usePanelSend(uuid);
  const list = usePolls(uuid);
  const votes = useMyVotes(uuid, list);
  const sheet = useWritingSheet(`poll ${uuid}`, NO_POLL);

  const create = async (poll: NewPoll) => {
    const answer = await send(() => salonPanels.addPoll(uuid, poll), { done: 'Sondage créé.' });
    list.add(answer?.data);
    return answer;
  };
  const close = async (poll: string) => {
    const change = () => salonPanels.closePoll(uuid, poll);
    if (await send(change, { key: poll, done: 'Sondage fermé.' })) list.close(poll);
  };
  return (
    <>
      <PanelList
        list={{ ...list, data: votes.polls }}
        header={
          <PanelHeader
            title="Sondages du salon"
            add={
              isMod && {
                label: 'Nouveau',
                accessibilityLabel: labelIn(isArchived, 'Créer un sondage'),
                disabled: isArchived,
                onPress: sheet.open,
              }
            }
          />
        }
        renderRow={(poll) => (
          <PollCard
            poll={poll}
            isClosing={isBusy(poll.uuid)}
            onPress={(option) => votes.press(poll, option)}
            onWithdraw={() => votes.withdraw(poll)}
            onClose={isMod ? () => close(poll.uuid) : undefined}
          />
        )}
        empty={{
          icon: 'bar-chart',
          title: 'Aucun sondage',
          subtitle: isMod
            ? "Créez un sondage pour consulter l'opinion du salon."
            : 'Les modérateurs peuvent créer des sondages.',
        }}
      />
      <PollSheet sheet={sheet} onCreate={create} />
    </>
  );
}
