/** The format is described in `seedTitles.ts`. */
export const EVERYDAY = `
# Jeunesse
Contes | Charles Perrault | Barbin, 1697 | 160 p. | fées, loup
  Le Chat botté, Cendrillon, le Petit Poucet : les versions d'origine, avec leurs morales.
Les Malheurs de Sophie | Comtesse de Ségur | Hachette, 1859 | 208 p. | bêtises
  Une poupée de cire au soleil, des poissons salés : Sophie a des idées et pas de chance.
Pinocchio | Carlo Collodi | Paggi, 1883 | 224 p. | marionnette
  Taillé dans une bûche qui parlait déjà, il apprend qu'un vrai garçon se fait aussi tout seul.
L'Île au trésor | Robert Louis Stevenson | Cassell, 1883 | 320 p. | pirates, carte
  Une carte dans un coffre, un cuisinier à une jambe, et un garçon caché dans un tonneau de pommes.
Heidi | Johanna Spyri | Perthes, 1880 | 336 p. | montagne
  Confiée à un grand-père bourru, une petite fille réveille tout l'alpage.
Le Petit Zébu qui ne voulait pas dormir | Tiana Rakotoniaina | Éditions du Jacaranda, 2020 | 32 p. | album, nuit
  Il a compté les étoiles, les grenouilles et les grains de riz. Reste à compter les bâillements.
Ikotofetsy sy Imahaka | Fanangonana | Trano Printy, 1971 | 96 p. | angano, fetsy | Malgache
  Roa lahy fetsy no mandeha mamitaka ny olona, ary indraindray voafitaka koa.
Angano ho an'ny ankizy | Vololona Randria | Trano Printy, 2009 | 80 p. | angano | Malgache
  Angano roapolo momba ny biby sy ny olona, hovakina alohan'ny hatory.
Le Voyage de Bao le caméléon | Tiana Rakotoniaina | Éditions du Jacaranda, 2021 | 40 p. | album, couleurs
  Bao change de couleur à chaque ami. Mais laquelle est la sienne ?
Mon premier imagier malgache | Collectif | Éditions du Jacaranda, 2015 | 48 p. | album, mots
  Cent mots du matin au soir, dessinés et écrits en français et en malgache.
Max und Moritz | Wilhelm Busch | Braun und Schneider, 1865 | 56 p. | bêtises | Allemand
  Zwei Buben, sieben Streiche, und am Ende lacht nur noch die Mühle.
Poil de Carotte | Jules Renard | Flammarion, 1894 | 224 p. | famille
  Le dernier de la famille a les cheveux roux, et c'est toujours à lui d'aller fermer les poules.

# Scolaire
Mathématiques, classe de troisième | Lanto Rasolofo et Mamy Ravelo | Éditions de l'École, 2022 | 288 p. | brevet
  Le cours en une page, puis les exercices, du plus simple à ceux de l'examen.
Physique-chimie, seconde | Bodo Rakotobe | Éditions de l'École, 2021 | 256 p. | lycée
  Des expériences faisables avec une bouteille, une pile et de la ficelle.
Sciences de la vie et de la Terre, première | Collectif | Éditions de l'École, 2020 | 304 p. | lycée
  Volcans, forêts et lémuriens : le programme illustré par des exemples de l'île.
Annales du baccalauréat, série D | Collectif | Éditions de l'École, 2024 | 352 p. | baccalauréat, corrigés
  Dix ans de sujets, corrigés pas à pas, avec les erreurs que les correcteurs voient le plus.
Le Véritable Manuel des conjugaisons | Louis-Nicolas Bescherelle | Dépôt central, 1842 | 256 p. | conjugaison
  Tous les verbes, y compris ceux que personne n'ose plus conjuguer.
Fitsipi-teny malagasy | Rado Ramanantsoa | Trano Printy, 1996 | 192 p. | fitsipi-teny | Malgache
  Ny fitsipika fototra amin'ny teny malagasy, miaraka amin'ny fampiharana.
English for Beginners | Hanitra Wilson | Harbour Press, 2012 | 176 p. | débutants | Anglais
  Thirty short lessons, from the market to the bus stop, with answers at the back.
Géographie de Madagascar, sixième | Nirina Razafy | Éditions de l'École, 2019 | 160 p. | cartes
  Les régions une par une, avec une carte muette à remplir à la fin de chaque chapitre.

# Science
L'Origine des espèces | Charles Darwin | Murray, 1859 | 576 p. | évolution
  Des pigeons, des îles et beaucoup de patience pour une idée qui a tout déplacé.
Souvenirs entomologiques | Jean-Henri Fabre | Delagrave, 1879 | 448 p. | insectes
  Un instituteur à plat ventre dans son jardin regarde vivre les guêpes et les bousiers.
Lémuriens, mode d'emploi | Jonah Ravelomanana | Presses du Large, 2016 | 208 p. | forêt, animaux
  Qui saute, qui chante, qui dort : reconnaître trente espèces à l'œil et à l'oreille.
Astronomie populaire | Camille Flammarion | Marpon, 1880 | 640 p. | étoiles, planètes
  Le ciel expliqué à qui n'a qu'une fenêtre et un peu de curiosité.
La balise <b> et ses amies | Zo Randrianarivelo | Presses du Large, 2018 | 144 p. | informatique, web
  Écrire sa première page web & comprendre ce que veulent dire tous ces < et ces >.
Flore des Hautes Terres | Saholy Andriamihaja | Presses du Large, 2007 | 320 p. | plantes
  Deux cents plantes du bord des chemins, leurs noms et ce que l'on en fait.

# Développement
Fixer un budget à deux | Onja Rakotozafy | Éditions du Jacaranda, 2021 | 144 p. | argent, couple
  Sept conversations à avoir avant la fin du mois, avec les tableaux à recopier.
Parler en public sans trembler | Daniel Aubertin | Presses du Large, 2015 | 192 p. | confiance
  Respirer, commencer par une histoire, s'arrêter à temps.
Monter son petit commerce | Lova Ratovondrahety | Éditions du Jacaranda, 2017 | 208 p. | entreprise
  De l'idée au premier client : patente, stock, prix et carnet de comptes.
Essais, choix de textes | Michel de Montaigne | Millanges, 1580 | 368 p. | sagesse, amitié
  Un homme se retire dans sa tour pour se regarder penser, et parle de nous.

# Religion
Ny Baiboly | Fanangonana | Trano Printy, 1865 | 1280 p. | baiboly | Malgache
  Ny Soratra Masina amin'ny teny malagasy.
Les Confessions de saint Augustin | Augustin d'Hippone | Belles Lettres, 397 | 448 p. | foi, mémoire
  Un Africain de Thagaste raconte comment il a longtemps dit : pas encore.
Les Religions du monde expliquées aux enfants | Collectif | Presses du Large, 2010 | 96 p. | fêtes
  Une fête, un repas et une prière par chapitre, pour comprendre ses voisins.

# Santé
Premiers secours à la maison | Collectif | Éditions du Jacaranda, 2019 | 128 p. | urgences
  Brûlure, chute, fièvre : les bons gestes, dans l'ordre, en dessins.
Les Plantes qui soignent | Rondro Ralison | Éditions du Jacaranda, 2012 | 224 p. | tisanes
  Ce que savent les grands-mères, ce qu'en disent les médecins, et quand aller les voir.
Bien manger avec peu | Miadana Rabary | Éditions du Jacaranda, 2020 | 160 p. | nutrition
  Des repas complets au prix du marché, pour les enfants surtout.
Fahasalaman'ny reny sy ny zaza | Haja Rasoanaivo | Trano Printy, 2014 | 112 p. | reny, zaza | Malgache
  Torohevitra ho an'ny reny bevohoka sy ny zaza vao teraka.

# Cuisine
Cuisine malgache de tous les jours | Perline Razafiarisoa | Éditions du Jacaranda, 2016 | 176 p. | riz, brèdes
  Romazava, ravitoto, achards : soixante recettes avec ce que l'on trouve au marché.
Vary sy laoka | Voahangy Ramaro | Trano Printy, 2011 | 128 p. | sakafo | Malgache
  Laoka dimampolo mora atao, ho an'ny isan'andro sy ny andro fety.
Goûters sans four | Léa Morin | Presses du Large, 2018 | 96 p. | gâteaux, enfants
  Mofo gasy, crêpes et biscuits à la poêle, quand il n'y a qu'un réchaud.
Physiologie du goût | Jean Anthelme Brillat-Savarin | Sautelet, 1825 | 416 p. | table, esprit
  Un magistrat gourmand prouve que l'on peut penser la bouche pleine.

# Art
Lamba, l'art du tissage | Mialy Andrianaivo | Éditions du Jacaranda, 2009 | 144 p. | soie, tissage
  Soie sauvage, raphia et coton : les étoffes de l'île et les mains qui les font.
Dessiner la ville en dix minutes | Hugo Ferrand | Presses du Large, 2017 | 112 p. | croquis
  Un carnet, un stylo, un coin de trottoir : les escaliers d'Antananarivo pour modèle.
Lettres à son frère Théo | Vincent van Gogh | Fonds des arts, 1914 | 512 p. | peinture, amitié
  Un peintre que personne n'achète explique, lettre après lettre, ce qu'il cherche.
Jouer du valiha | Rajery Andriamanga | Éditions du Jacaranda, 2013 | 80 p. | musique
  Accorder, pincer, accompagner : vingt airs pour commencer, du plus lent au plus vif.

# Droit
Le Code du travail en clair | Fara Rakotondrabe | Éditions du Jacaranda, 2022 | 240 p. | emploi
  Contrat, congés, licenciement : les articles utiles, traduits en français de tous les jours.
Du contrat social | Jean-Jacques Rousseau | Rey, 1762 | 192 p. | république
  À quelles conditions obéir à la loi, est-ce encore être libre ?
Acheter un terrain sans se tromper | Maître Tojo Ramarolahy | Éditions du Jacaranda, 2018 | 160 p. | foncier
  Titre, cadastre, certificat : les dix papiers à voir avant de signer.

# Autre
Almanach du jardinier des Hautes Terres | Ndriana Rabemanantsoa | Éditions du Jacaranda, 2023 | 128 p. | potager
  Que semer, quand tailler, quoi faire en attendant la pluie.
Cent problèmes d'échecs | Collectif | Presses du Large, 2001 | 128 p. | jeu
  Les blancs jouent et gagnent, dit l'énoncé. Il a raison, mais pas au premier coup.
Réparer son vélo | Sitraka Benja | Éditions du Jacaranda, 2020 | 96 p. | bricolage
  Une crevaison, une chaîne qui saute, un frein qui chante : trois outils suffisent.
Le Livre des ohabolana — Proverbes des Hautes Terres | Recueil | Trano Printy, 2004 | 208 p. | proverbes
  Mille proverbes en malgache avec leur traduction, et l'histoire de ceux qui en ont une.
`;
