import { testClient } from '../service/testClient';
const { store, send, signIn } = testClient();
store.channel.isOnline = () => true;
const a = store.accounts[1]!;
const n = store.accounts[3]!;
Object.assign(a, { city: 'VILLESECRETE - Antananarivo', address: 'ADRESSESECRETE', email: 'secret@mail.org', bio: 'BIOSECRETE', latitude: -18.77771, longitude: 47.11113 });
store.preferences.set(a.id, { privacy_profile_visibility: 'private', privacy_show_reading_history: 0 , privacy_show_online: 0});
const marks = ['VILLESECRETE', 'ADRESSESECRETE', 'secret@mail', 'BIOSECRETE', '18.77771', a.phone, n.name];
const paths = ['/api/friends','/api/friends/search-public?q=','/api/friends/requests','/api/map','/api/books','/api/books/nearby','/api/books/mine','/api/depots','/api/depots/directory','/api/depots/relays','/api/depots/members',
 '/api/reviews','/api/reviews?author='+a.uuid,'/api/social/top-contributors','/api/social/trending',`/api/users/${a.uuid}/public-profile`,`/api/users/${a.uuid}/profile`,`/api/users/${a.uuid}/books`,'/api/users/me/feed','/api/users/me/recommendations','/api/messages/conversations','/api/messages','/api/messages/'+a.uuid,'/api/events','/api/salons','/api/corvane/rooms','/api/living-books','/api/borrows','/api/borrows/mine','/api/notifications','/api/games/leaderboard','/api/wishes', '/api/users/me/challenges','/api/leaderboard'];
for (const b of store.titles.slice(0, 60)) paths.push(`/api/books/${b.uuid}`, `/api/books/${b.uuid}/journey`, `/api/books/${b.uuid}/copies`, `/api/books/${b.uuid}/queue`,`/api/books/${b.uuid}/holders`,`/api/books/${b.uuid}/history`);
async function main() {
  for (const who of ['034 00 000 14', '034 00 000 01']) {
    await signIn(who);
    const seen = new Map<string, string[]>();
    for (const p of paths) {
      const r = await send('GET', p).catch(() => null);
      if (!r) { continue; }
      const t = JSON.stringify(r);
      const kind = p.replace(/[0-9a-f-]{30,}/g, ':id');
      if (r.httpStatus === 404) { if (!seen.has(kind)) seen.set(kind, ['404']); continue; }
      const hit = marks.filter((m) => t.includes(m));
      seen.set(kind, [...new Set([...(seen.get(kind) ?? []).filter(x=>x!=='404'), ...hit])]);
    }
    console.log('== ' + who, [...seen].filter(([, h]) => h.length).map(([k, h]) => k + ' → ' + h.join(', ')).join('\n   '));
  }
}
void main();
