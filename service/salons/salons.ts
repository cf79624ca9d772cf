import { type Context, Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';

import { uuidOf } from '../demoValues';
import { ok, readTexts, refuse } from '../http';
import { accountByUuid } from '../members/accounts';
import { notify } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Subject } from '../store';

interface StoredSalon {
  uuid: string;
  name: string;
  /** Those who may let others in. */
  moderatorIds: number[];
  memberIds: number[];
  invitedIds: number[];
}

export const SALON_UUID = uuidOf('5a', 1);
export const SALON_NAME = 'Les classiques du soir';

const routes = new Hono<MemberEnv>();
routes.use(membersOnly);

function salonOf(c: Context<MemberEnv>): StoredSalon {
  const salon = c.var.store.salons.find(({ uuid }) => uuid === c.req.param('salon'));
  if (!salon) throw new HTTPException(404, { res: refuse(c, 404, 'Salon introuvable.') });
  return salon;
}

routes.post('/:salon/invitation/respond', async (c) => {
  const { member } = c.var;
  const salon = salonOf(c);
  const { action } = await readTexts(c, 'action');
  if (action !== 'accept' && action !== 'decline') return refuse(c, 400, 'Réponse inconnue.');
  if (!salon.invitedIds.includes(member.id)) {
    return refuse(c, 409, "Cette invitation n'est plus en attente.");
  }
  salon.invitedIds = salon.invitedIds.filter((id) => id !== member.id);
  if (action === 'accept') salon.memberIds.push(member.id);
  return ok(c);
});

/** Invites a member, or lets in one who has asked. */
routes.post('/:salon/invite', async (c) => {
  const { store, member } = c.var;
  const salon = salonOf(c);
  const { userUuid, action } = await readTexts(c, 'userUuid', 'action');
  const guest = accountByUuid(store, userUuid);
  if (!guest) return refuse(c, 404, 'Utilisateur introuvable.');
  if (!salon.moderatorIds.includes(member.id)) {
    return refuse(c, 409, "Seule l'équipe du salon peut inviter.");
  }
  if (salon.memberIds.includes(guest.id)) return refuse(c, 409, 'Ce membre est déjà du salon.');
  const data = { roomUuid: salon.uuid, roomName: salon.name };
  if (action === 'approve_join') {
    salon.memberIds.push(guest.id);
    notify(store, guest, {
      type: 'corvane_join_approved',
      title: 'Demande acceptée',
      body: `Vous êtes maintenant du salon « ${salon.name} ».`,
      data,
    });
    return ok(c);
  }
  salon.invitedIds.push(guest.id);
  notify(store, guest, {
    type: 'corvane_invite',
    title: 'Invitation',
    body: `${member.name} vous invite dans « ${salon.name} ».`,
    data,
  });
  return ok(c);
});

export const salons: Subject<{ salons: StoredSalon[] }> = {
  seed: () => ({
    salons: [
      { uuid: SALON_UUID, name: SALON_NAME, moderatorIds: [1, 2], memberIds: [2, 3], invitedIds: [1] },
    ],
  }),
  routes: [['/api/corvane', routes]],
};
