import { fireEvent, render, screen } from '@testing-library/react-native';

import { reads } from '../../testing/reads';
import { AnswerBar } from './AnswerBar';
import { MessageReactions } from './MessageReactions';
import { PictureViewer } from './PictureViewer';

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

test('one’s own reaction is taken back, another’s is joined, and a new one is chosen', () => {
  const react = jest.fn();
  const takeBack = jest.fn();
  const reactions = [
    { emoji: '👍', count: 2, userReacted: true },
    { emoji: '😂', count: 1, userReacted: false },
  ];
  const chips = { reactions, onReact: react, onRemoveReaction: takeBack };
  render(<MessageReactions {...chips} />);
  reads('👍 | 2 | 😂 | 1');
  press('👍 — 2 réaction(s) — tap pour retirer');
  expect(takeBack.mock.calls).toEqual([['👍']]);
  press('😂 — 1 réaction(s) — tap pour réagir');
  press('Ajouter une autre réaction');
  press('Réagir avec ❤️');
  expect(react.mock.calls).toEqual([['😂'], ['❤️']]);
  expect(screen.queryByText('Réagir')).toBeNull();
  press('Ajouter une autre réaction');
  press('Fermer');
  expect(screen.queryByText('Réagir')).toBeNull();
  expect(react).toHaveBeenCalledTimes(2);
});

test('an answer shows whom and what it answers, leads there, and can be given up', () => {
  const show = jest.fn();
  const cancel = jest.fn();
  const bar = (content: string) => (
    <AnswerBar author="Soa" content={content} onPress={show} onCancel={cancel} />
  );
  render(bar('À samedi !'));
  reads('Soa | À samedi !');
  press('Aller au message cité de Soa');
  expect(show).toHaveBeenCalledTimes(1);
  press('Annuler la réponse');
  expect(cancel).toHaveBeenCalledTimes(1);
  screen.rerender(bar(''));
  reads('Soa | (message)');
});

test('a picture is shown large until it is closed', () => {
  const close = jest.fn();
  render(<PictureViewer address="a.jpg" label="Photo de Soa" onClose={close} />);
  screen.getByLabelText('Photo de Soa');
  press("Fermer l'aperçu de l'image");
  expect(close).toHaveBeenCalledTimes(1);
  screen.rerender(<PictureViewer address={null} label="Photo de Soa" onClose={close} />);
  expect(screen.queryByLabelText('Photo de Soa')).toBeNull();
});
