import { buildSettings } from '../../../buildSettings';
import type { LegalText } from './LegalModal';

export const terms: LegalText = {
  title: 'Conditions d’utilisation',
  closeLabel: "Fermer les Conditions d'utilisation",
  sections: [
    [
      'Objet du service',
      'Tezi Varandel est la bibliothèque communautaire d’une association de lecteurs de Madagascar. L’application permet aux membres de se prêter des livres, de les remettre en main propre ou par un point relais, et d’échanger autour de leurs lectures. Le service est gratuit et sans but commercial.',
    ],
    [
      'Utilisation du service',
      'Vous donnez des informations exactes et n’utilisez qu’un seul compte, qui reste personnel. Vous prenez soin des livres qui vous sont confiés, vous les rendez ou les transmettez à la date convenue, et vous confirmez chaque remise dans l’application. La vente de livres, la publicité et toute utilisation automatisée du service sont interdites.',
    ],
    [
      'Respect des autres membres',
      'Les échanges restent courtois, dans les messages comme lors des rencontres. Les propos injurieux, discriminatoires ou menaçants, le harcèlement et la diffusion des coordonnées d’un autre membre sont interdits. Vous pouvez signaler un contenu ou un comportement aux administrateurs.',
    ],
    [
      'Responsabilité',
      'L’association met les membres en relation, mais n’est partie à aucun prêt. Un livre perdu ou abîmé est remplacé ou remboursé par le membre qui en avait la garde, d’un commun accord avec son propriétaire ; les administrateurs peuvent proposer une solution. Pour vos rencontres, préférez un point relais ou un lieu public. Le service peut être interrompu pour maintenance, sans garantie de disponibilité.',
    ],
    [
      'Données personnelles',
      'L’association n’utilise vos données que pour faire fonctionner la bibliothèque, et ne les vend jamais. La Politique de confidentialité précise ce qui est collecté, pourquoi, pendant combien de temps, et comment exercer vos droits.',
    ],
    [
      'Validation et suspension des comptes',
      'Chaque inscription est examinée par un administrateur, qui vérifie la photo de profil et le certificat de résidence ou la CIN. Un compte peut être refusé, suspendu ou désactivé si les informations sont fausses, si des livres ne sont pas rendus ou si ces conditions ne sont pas respectées. Le motif vous est communiqué et vous pouvez demander un nouvel examen.',
    ],
    [
      'Modification des conditions',
      'Ces conditions peuvent évoluer avec le service. Tout changement important est annoncé dans l’application avant de s’appliquer. Si vous ne l’acceptez pas, vous pouvez supprimer votre compte après avoir rendu les livres en votre possession.',
    ],
    [
      'Âge requis',
      'L’inscription est ouverte à partir de 15 ans. Les plus jeunes peuvent participer avec l’accord d’un parent ou d’un tuteur, qui inscrit l’enfant et reste responsable de ses emprunts.',
    ],
  ],
};

export const privacyPolicy: LegalText = {
  title: 'Politique de confidentialité',
  closeLabel: 'Fermer la Politique de confidentialité',
  sections: [
    [
      'Données collectées',
      'À l’inscription : nom, numéro de téléphone, adresse email si vous la donnez, ville, tranche d’âge, photo de profil et photo de votre certificat de résidence ou de votre CIN. Pendant l’utilisation : livres, emprunts et remises, avis, messages, préférences de lecture, position indiquée sur la carte et identifiant de notification de votre téléphone.',
    ],
    [
      'Utilisation des données',
      'Vos données servent à vérifier votre inscription, à organiser les prêts et les remises, à vous prévenir des échéances et des messages, à montrer les livres et les points relais proches de vous et à protéger la communauté contre les abus. Elles ne servent à aucune publicité.',
    ],
    [
      'Partage des données',
      'Les autres membres voient votre profil selon les réglages que vous choisissez. Votre certificat de résidence ou votre CIN n’est visible que des administrateurs. Vos données ne sont ni vendues ni louées ; elles ne sont transmises à une autorité que si la loi l’exige.',
    ],
    [
      'Sécurité',
      'Les échanges avec le service sont chiffrés et votre mot de passe n’est jamais conservé en clair. L’accès aux documents d’inscription est réservé aux administrateurs. Si un incident touche vos données, l’association vous en informe sans tarder.',
    ],
    [
      'Vos droits',
      `Vous pouvez consulter vos données, les corriger, les faire effacer, ou vous opposer à leur utilisation. La plupart de ces actions se font dans l’application ; pour les autres, écrivez à ${buildSettings.contactEmail}. Une réponse vous est donnée sous un mois.`,
    ],
    [
      'Conservation',
      'Vos données sont conservées tant que votre compte existe. À sa suppression, vos données personnelles et vos messages sont effacés ; vos avis sur les livres restent visibles sous le nom « Compte supprimé ». Un compte seulement désactivé garde ses données, pour pouvoir être rouvert.',
    ],
    [
      'Responsable du traitement',
      `Le responsable du traitement est l’association Tezi Varandel, à Madagascar. Pour toute question sur vos données : ${buildSettings.contactEmail}.`,
    ],
    [
      'Sous-traitants',
      'Quatre prestataires traitent des données pour le compte de l’association, et seulement sur ses instructions :\n• l’hébergeur du service et de sa base de données (Union européenne) ;\n• l’hébergeur des photos et des documents (Union européenne) ;\n• l’opérateur qui envoie les SMS (Madagascar) ;\n• le service qui achemine les notifications vers les téléphones (États-Unis).',
    ],
    [
      'Transferts à l’étranger',
      'Une partie de ces prestataires se trouve hors de Madagascar. L’association ne leur confie que les données nécessaires à leur tâche et s’assure, par contrat, qu’elles y reçoivent une protection équivalente.',
    ],
    [
      'Durées de conservation',
      '• Compte et profil : jusqu’à la suppression du compte.\n• Photo du certificat de résidence ou de la CIN : un an après la validation de l’inscription.\n• Inscription refusée ou non terminée : trois mois.\n• Historique des prêts : trois ans, puis sans lien avec votre nom.\n• Journaux de sécurité : un an.',
    ],
    [
      'Portabilité',
      'Vous pouvez télécharger à tout moment une copie de vos données (profil, livres, emprunts et avis) dans un format réutilisable, depuis les réglages de vie privée de l’application.',
    ],
    [
      'Opposition aux recommandations',
      `Les recommandations de livres s’appuient sur vos genres préférés et vos emprunts. Vous pouvez vous y opposer sans donner de raison, en écrivant à ${buildSettings.contactEmail} ; le reste du service fonctionne alors comme avant.`,
    ],
    [
      'Réclamation',
      'Si vous estimez que vos droits ne sont pas respectés, vous pouvez saisir l’autorité chargée de la protection des données : à Madagascar, la Commission malagasy de l’informatique et des libertés.',
    ],
    [
      'Profilage',
      'L’application calcule des recommandations, des badges et des classements à partir de votre activité. Ces calculs n’ont aucun effet juridique : l’acceptation, la suspension ou le refus d’un compte sont toujours décidés par une personne.',
    ],
  ],
};
