import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { SuiviCoverage } from '../../../api/followUp';
import { interrupt } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { answer, open, press, pressTab } from './testHelpers';

afterEach(() => jest.restoreAllMocks());

test('the coverage shown is that of the radius chosen last', async () => {
  const coverageOf = (km: number): SuiviCoverage => ({
    coverRadiusKm: km,
    windowDays: 60,
    kpis:
      km === 3
        ? {
            zonesADeployer: 5,
            zonesPresence: 3,
            partHorsCouverturePct: 37.5,
            membresHorsCouverture: 12,
            depotsActifs: 1,
            membresRelaisActifs: 3,
            relaisInactifs: 2,
            zonesCouvertes: 6,
          }
        : { zonesPresence: 1, membresHorsCouverture: 1 },
    proposals: [
      {
        zone: `Zone à ${km} km`,
        ville: 'Tana',
        priority: 'haute',
        typeReco: 'depot',
        relaisInactifs: 2,
        score: 9,
        geoQuality: 'partielle',
        membres: 8,
        enAttente: 3,
        demandes90j: 7,
        nearest: { name: 'Relais bleu', distanceKm: 4 },
        nearestActif: { name: 'Relais vert', distanceKm: 6 },
        candidates: [{ uuid: 'u1', name: 'Aina', livres: 2 }, { name: 'Fidy' }],
        topBooks: [
          { title: 'Nana', n: 1 },
          { title: 'Nour', n: 3 },
        ],
      },
      {
        zone: 'Ivato',
        ville: 'Ivato',
        origin: 'membres',
        geoQuality: 'inconnue',
        membres: 8,
        membresGeoloc: 5,
      },
      {
        zone: 'Alasora',
        priority: 'moyenne',
        nearest: { name: 'Relais noir' },
        nearestActif: { name: 'Relais vert', distanceKm: 6 },
      },
    ],
    covered: [
      {
        zone: 'Isoraka',
        demandes90j: 5,
        enAttente: 2,
        membres: 4,
        sature: true,
        relays: [
          { name: 'Relais bleu', distanceKm: 0, stockees: 3, pending: 1, inactif: true },
          { name: 'Relais vert', stockees: 4 },
        ],
      },
      { zone: 'Behoririka' },
    ],
    watch: [
      { zone: 'Itaosy', ville: 'Tana', demandes90j: 1, membres: 2, nearest: {} },
      { zone: 'Ampitatafika', ville: 'Ampitatafika', demandes90j: 3, nearest: { distanceKm: 7 } },
    ],
    ...(km === 1 && { map: { relays: [{ lat: -18.9, lng: 47.5 }] } }),
  });
  let reply = () => undefined as void;
  const held = new Promise<void>((resolve) => (reply = resolve));
  const asked = interrupt((request) => {
    const [, km] = /view=coverage&radius=(\d+)/.exec(request) ?? [];
    if (request.startsWith('GET /api/friends/status')) return answer({ messagingAllowed: true });
    if (!km) return undefined;
    if (km === '5') return Response.json({ success: false });
    const made = () => answer({ coverage: km === '2' ? {} : coverageOf(Number(km)) });
    return km === '8' ? held.then(made) : made();
  });
  const navigation = await open();
  await pressTab('Couverture');
  await screen.findByText('Zone à 3 km');
  screen.getByText(/^Demande des 60 derniers jours .* à 3 km d’un relais\.$/);
  reads('5 | Zones à couvrir | 3 zones habitées sans demande');
  reads('37.5 % | Demande hors couverture | 12 membres hors couverture');
  reads('4 | Relais actifs | 1 dépôt · 3 membres · 2 inactifs');
  reads('6 | Zones couvertes | Priorités de déploiement | Zone à 3 km');
  reads(
    `Alasora | Priorité moyenne | Membre relais recommandé | Selon la demande | score 0 |
    Demandes 90 j | 0 | En attente | 0 | Membres | 0 | Écart réseau | — |
    Plus proche : Relais noir | Zones couvertes — l'existant`,
  );
  reads(
    `Zone à 3 km | Tana | Priorité haute |
    Point relais recommandé | Selon la demande | 2 relais inactifs à activer | score 9 |
    géoloc. partielle | Demandes 90 j | 7 | En attente | 3 | Membres | 8 | Écart réseau | 4 km |
    Plus proche : Relais bleu · 4 km | Plus proche actif : Relais vert · 6 km |
    Candidats relais — Aina (2 livres) · Fidy | Titres demandés — Nana, Nour ×3`,
  );
  reads(
    `Ivato | Priorité faible |
    Membre relais recommandé | Présence membres | score 0 | positions non épinglées |
    Membres | 8 | Géolocalisés | 5/8 | Demandes 90 j | 0 | Écart réseau | — |
    Aucun relais à proximité.`,
  );
  reads(
    `Isoraka | Demandes 90 j : 5 · En attente : 2 · Membres : 4 | À renforcer |
    Relais bleu · 0 km · Stockées : 3 · attente : 1 · inactif 90 j |
    Relais vert · Stockées : 4 · attente : 0`,
  );
  reads(`Behoririka | Demandes 90 j : 0 | Couvert | À observer |
    Itaosy (Tana) | 1 demande · 2 membres · — | Ampitatafika | 3 demandes · 7 km`);
  expect(screen.queryByRole('button', { name: /^Afficher :/ })).toBeNull();
  await pressTab('Carte');
  await screen.findByText('Carte indisponible');
  await pressTab('Liste');
  await press('Rayon : 8 km');
  expect(screen.queryByText('Zone à 3 km')).toBeNull();
  expect(screen.queryByText('Zones à couvrir')).toBeNull();
  await press('Rayon : 5 km');
  await screen.findByLabelText(/^Impossible de charger le suivi\./);
  await press('Rayon : 2 km');
  await screen.findByText('Réseau bien couvert');
  reads(
    `0 | Zones à couvrir | 0 % | Demande hors couverture |
    0 | Relais actifs | 0 dépôts · 0 membres | 0 | Zones couvertes |
    Priorités de déploiement | Réseau bien couvert`,
  );
  expect(screen.queryByText(/^Zones couvertes —|^À observer/)).toBeNull();
  await press('Rayon : 1 km');
  await screen.findByText('Zone à 1 km');
  expect(screen.getByRole('button', { name: 'Rayon : 1 km' })).toBeSelected();
  await act(async () => reply());
  screen.getByText('Zone à 1 km');
  reads(
    `0 | Zones à couvrir | 1 zone habitée sans demande |
    0 % | Demande hors couverture | 1 membre hors couverture |
    0 | Relais actifs | 0 dépôts · 0 membres`,
  );
  expect(asked.filter((request) => request.includes('coverage'))).toHaveLength(5);
  await pressTab('Carte');
  await screen.findByText(/^Relais existant \(/);
  await press('Afficher : Relais existants');
  expect(screen.queryByText(/^Relais existant \(/)).toBeNull();
  await press('Afficher : Relais existants');
  screen.getByText(/^Relais existant \(/);
  await pressTab('Liste');

  fireEvent.press(screen.getByText('Aina (2 livres)'));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Conversation'));
  expect(navigation.getCurrentRoute()?.params).toMatchObject({
    prefillMessage: expect.stringMatching(/^Bonjour Aina, .* pour Zone à 1 km \?/),
  });
});
