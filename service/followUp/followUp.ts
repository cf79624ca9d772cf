import { type Context, Hono } from 'hono';

import type { SuiviDecision } from '../../src/api/followUp';
import { noteOn } from '../adminBorrows/noteOn';
import { logAction } from '../configuration/adminLog';
import { folded, wordsOf } from '../folded';
import { ok, pageOf, readTexts, refuse } from '../http';
import { type MemberEnv, superAdminsOnly } from '../signedIn';
import type { Store, Subject } from '../store';
import { coverage } from './coverage';
import { close, reassign, remind } from './decisions';
import { holders } from './holders';
import { type Request, figures, requests, rowsOf } from './requests';
import { seedStuckRequests } from './seedStuckRequests';

const routes = new Hono<MemberEnv>();

// A guard for each path, not for the router: other routers under this address serve all administrators.
routes.get('/suivi', superAdminsOnly, (c) => {
  const { store } = c.var;
  const { view, tab = 'atrier', q = '', radius } = c.req.query();
  const all = requests(store);
  const shared = figures(store, all);
  if (view === 'actors') return ok(c, { ...shared, actors: holders(store, all) });
  if (view === 'coverage') {
    return ok(c, { ...shared, coverage: coverage(store, all, Number(radius) || 3) });
  }
  const words = wordsOf(q);
  const isSought = (text: string) => words.every((word) => folded(text).includes(word));
  const { ordered, record } = rowsOf(store, all, tab, isSought);
  const { rows, pagination } = pageOf(c, ordered);
  return ok(c, { ...shared, rows: rows.map(record), pagination });
});

type Decision = (store: Store, request: Request) => string | null;

const decisions: Record<SuiviDecision, { decide: Decision; action: string; message: string }> = {
  reassign: {
    decide: reassign,
    action: 'reassign_borrow',
    message: 'Demande réaffectée : le nouveau détenteur est prévenu.',
  },
  close: {
    decide: close,
    action: 'close_borrow',
    message: "Demande clôturée, l'emprunteur est libéré.",
  },
  note: { decide: () => null, action: 'note_borrow', message: 'Note ajoutée.' },
};

const openRequest = (c: Context<MemberEnv>) =>
  requests(c.var.store).find(
    ({ loan }) => loan.uuid === c.req.param('uuid') && loan.status !== 'cancelled',
  );

const OVER = "Cette demande n'est plus en attente.";

routes.post('/:uuid/relance', superAdminsOnly, (c) => {
  const request = openRequest(c);
  const refusal = request ? remind(c.var.store, request) : OVER;
  if (!request || refusal) return refuse(c, 409, refusal ?? OVER);
  logAction(c, 'reminder_send', request.entry.title.title);
  return ok(c, undefined, { message: 'Détenteur relancé.' });
});

routes.post('/:uuid/:decision{reassign|close|note}', superAdminsOnly, async (c) => {
  const { store } = c.var;
  const { decide, action, message } = decisions[c.req.param('decision') as SuiviDecision];
  const text = (await readTexts(c, 'note')).note.trim();
  if (text.length > 500) return refuse(c, 400, '500 caractères maximum.');
  if (!text && action === 'note_borrow') return refuse(c, 400, 'Le texte de la note est requis.');
  const request = openRequest(c);
  const refusal = request ? decide(store, request) : OVER;
  if (!request || refusal) return refuse(c, 409, refusal ?? OVER);
  const { loan, entry } = request;
  noteOn(c, loan, text);
  logAction(c, action, entry.title.title);
  return ok(c, undefined, { message });
});

/** Requests that are stuck without an answer or a copy, and what administrators decide about them. */
export const followUp: Subject = {
  seed(store) {
    store.loans.push(...seedStuckRequests(store));
    return {};
  },
  routes: [['/api/admin/borrows', routes]],
};
