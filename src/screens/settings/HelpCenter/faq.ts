import type { IconName } from '../../../theme/iconName';

interface Question {
  q: string;
  /** Paragraphs stand apart by an empty line, steps have a line each. */
  a: string;
}

export interface FaqSection {
  section: string;
  icon: IconName;
  items: Question[];
}

/** The answers quote the labels of buttons and pages: a label that changes there changes here too. */
export const FAQ_SECTIONS: FaqSection[] = [
  {
    section: 'Compte & Profil',
    icon: 'user',
    items: [
      {
        q: 'Comment changer mon numéro de téléphone ?',
        a: "Votre numéro sert à vous connecter : il ne se modifie pas dans l'application.\n\nÉcrivez-nous sur WhatsApp avec le bouton en bas de cette page, et nous le changerons ensemble.",
      },
      {
        q: 'Comment supprimer mon compte ?',
        a: "Rendez d'abord tous vos livres : tant qu'il vous en reste, la suppression est refusée. Vous gardez des livres que vous n'avez pas empruntés ? Écrivez-nous sur WhatsApp avec le bouton en bas de cette page, et nous les reprenons avec vous.\n\n1. Ouvrez « Espace », puis « Réglages ».\n2. Tout en bas, dans la zone de danger, touchez « Supprimer mon compte ».\n3. Confirmez avec votre mot de passe.\n\nC'est définitif : vos données sont effacées, et vos avis restent sous le nom « Compte supprimé ».",
      },
      {
        q: 'Puis-je faire une pause sans tout perdre ?',
        a: 'Oui. Rendez tous vos livres, comme pour une suppression, puis touchez « Désactiver mon compte » dans « Espace » › « Réglages ». Vos données sont gardées, mais vous ne pouvez plus vous connecter.\n\nÀ votre retour, écrivez-nous : un administrateur rouvre votre compte.',
      },
      {
        q: 'Comment changer la langue ?',
        a: "Dans « Espace » › « Réglages », sous « Langue / Fiteny » : FR pour le français, MG pour le malgache, EN pour l'anglais. Certaines pages restent en français.",
      },
    ],
  },
  {
    section: 'Emprunts & Réservations',
    icon: 'refresh-cw',
    items: [
      {
        q: 'Combien de livres puis-je emprunter ?',
        a: "Trois à la fois et quatorze jours chacun, tant que les administrateurs n'en décident pas autrement.\n\nVotre limite s'affiche dans « Mes livres », et la durée se choisit au moment de la demande.",
      },
      {
        q: 'Puis-je garder un livre plus longtemps ?',
        a: "Demandez-le :\n\n1. Dans « Mes livres », touchez le bouton sous le livre.\n2. Choisissez « Demander une extension ».\n3. Demandez 3, 7 ou 14 jours de plus, même en retard.\n\nUn administrateur décide. Pendant le délai de grâce, le livre ne peut plus qu'être déposé à un relais.\n\n« Demander une extension » ne s'affiche pas ? Écrivez-nous sur WhatsApp avec le bouton en bas de cette page.",
      },
      {
        q: 'Je suis en retard, que faire ?',
        a: "Cela arrive à tout le monde. Ouvrez « Mes livres » et rendez le livre à un relais.\n\nSi quelqu'un l'attend, un délai de grâce s'affiche, avec la date jusqu'à laquelle le déposer. Un empêchement ? Écrivez-nous sur WhatsApp avec le bouton en bas de cette page : c'est le silence qui mène à une suspension.",
      },
    ],
  },
  {
    section: 'Livres & Catalogue',
    icon: 'book-open',
    items: [
      {
        q: 'Comment ajouter un livre au catalogue ?',
        a: "Les membres relais et les administrateurs touchent « Ajouter un livre » dans les actions rapides (le bouton rond) : avec l'ISBN et le scanner, ou à la main.\n\nVous avez chez vous un livre prêté en dehors de l'application ? Cherchez « Déclarer un prêt rétroactif » dans « Espace » : un administrateur valide votre déclaration.\n\nVous rêvez d'un livre que nous n'avons pas ? Cherchez-le dans le catalogue, ajoutez-le à votre wishlist, puis touchez « Demander catalogage » dans « Wishlist ».",
      },
      {
        q: 'Comment scanner un ISBN ?',
        a: "L'ISBN est le code-barres au dos du livre.\n\n1. Touchez le scanner à côté du champ ISBN.\n2. Tenez le code bien à plat devant l'appareil photo. Il fait sombre ? Allumez le flash.\n3. Rien ne se passe ? Touchez « Saisir l'ISBN manuellement » et tapez ses 10 ou 13 chiffres.",
      },
      {
        q: "J'ai perdu un livre emprunté, que faire ?",
        a: "Dites-le sans tarder au membre qui vous l'a prêté, ou écrivez-nous sur WhatsApp avec le bouton en bas de cette page. Le livre se remplace ou se rembourse, d'un commun accord.\n\nIl est ensuite déclaré perdu sur la page du livre, et votre emprunt est clos.",
      },
    ],
  },
  {
    section: 'Salons Corvane',
    icon: 'message-circle',
    items: [
      {
        q: 'Comment rejoindre un salon ?',
        a: "Ouvrez « Communauté », puis « Corvane ».\n\nUn salon public est ouvert à tous : entrez, lisez, écrivez. Pour un salon privé, touchez « Rejoindre » : son créateur reçoit votre demande, et vous êtes prévenu dès qu'elle est acceptée. On peut aussi vous inviter.",
      },
      {
        q: 'Comment modérer un salon ?',
        a: "Le créateur d'un salon en prend soin, avec les modérateurs qu'il nomme.\n\nDans la discussion, un appui long sur un message permet de l'épingler ou de le supprimer. Sur la page du salon, on nomme un modérateur, on exclut un membre, on archive le salon.",
      },
    ],
  },
  {
    section: 'Transferts & Relais',
    icon: 'package',
    items: [
      {
        q: 'Qui montre le QR code, et qui le scanne ?',
        a: "Qui donne le livre montre le QR code, qui le reçoit le scanne. C'est toujours la même règle.\n\nPour scanner, touchez « Scanner QR de remise » dans les actions rapides (le bouton rond). Si l'appareil photo ne marche pas, touchez « Valider » en haut de « Mes livres » et saisissez le code écrit sous le QR code.",
      },
      {
        q: 'Comment emprunter un livre gardé par un relais ?',
        a: "1. Sur la page du livre, touchez « Demander l'emprunt ».\n2. Passez au relais pendant ses heures d'ouverture, ou sur rendez-vous.\n3. Le responsable vous montre un QR code : scannez-le, et le livre est à vous jusqu'à la date de retour.",
      },
      {
        q: 'Comment rendre un livre ?',
        a: "1. Dans « Mes livres », touchez le bouton sous le livre, puis « Choisir un Point Relais » s'il s'affiche.\n2. Choisissez un relais, puis « Générer le QR de retour ».\n3. Sur place, montrez ce QR code : le relais le scanne, et c'est fini.\n\nQuelqu'un attend le livre, et vous n'êtes pas en retard ? « Générer le QR de transfert » permet aussi de le lui donner directement.",
      },
      {
        q: 'Comment envoyer ou recevoir un colis ?',
        a: 'Les membres relais envoient des livres au loin. Dans les actions rapides (le bouton rond), ils touchent « Échanger mes livres », choisissent le mode « Colis » et obtiennent un code de six caractères, à transmettre par message.\n\nVous recevez le colis ? Touchez « Valider » en haut de « Mes livres » et saisissez ce code.',
      },
      {
        q: 'Comment devenir membre relais ?',
        a: 'Vous aimez rendre service et pouvez garder quelques livres chez vous ? Écrivez-nous sur WhatsApp avec le bouton en bas de cette page : un administrateur donne ce rôle.\n\nVous indiquez ensuite vos horaires dans « Espace », et les membres vous trouvent parmi les relais.',
      },
    ],
  },
  {
    section: 'Admin',
    icon: 'shield',
    items: [
      {
        q: 'Comment valider une inscription ?',
        a: 'Dans « Administration », ouvrez « Inscriptions en attente ». Vérifiez la photo et le certificat de résidence, puis touchez « Approuver », ou « Rejeter » en donnant le motif. Le membre est prévenu.',
      },
      {
        q: 'Comment suspendre un membre ?',
        a: 'Dans « Administration », ouvrez « Sanctions », puis « Suspendre un membre ». Cherchez le membre, choisissez la raison et la durée.\n\nÀ la date prévue, son compte se rouvre de lui-même. Vous pouvez aussi le réactiver plus tôt.',
      },
    ],
  },
];
