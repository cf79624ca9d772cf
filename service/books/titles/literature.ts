/** The format is described in `seedTitles.ts`. */
export const LITERATURE = `
# Classique
Les Misérables | Victor Hugo | Lacroix, 1862 | 1462 p. | justice, Paris
  Jean Valjean sort du bagne et veut vivre en homme droit, mais l'inspecteur Javert ne lâche pas
  sa trace. Tout un siècle passe par leurs vies, des barricades aux égouts de Paris.
Notre-Dame de Paris | Victor Hugo | Gosselin, 1831 | 702 p. | Moyen Âge, Paris
  Un sonneur de cloches difforme, un prêtre rongé et un capitaine léger aiment la même danseuse,
  à l'ombre de la cathédrale.
Le Comte de Monte-Cristo | Alexandre Dumas | Pétion, 1846 | 1248 p. | vengeance, mer
  Trahi la veille de ses noces, un jeune marin passe quatorze ans au cachot. Il en sort riche,
  patient, et méconnaissable.
Les Trois Mousquetaires | Alexandre Dumas | Baudry, 1844 | 832 p. | amitié, cape et épée
  Un Gascon sans le sou monte à Paris, provoque trois duels le même jour et se fait trois amis.
Madame Bovary — Mœurs de province | Gustave Flaubert | Michel Lévy, 1857 | 464 p. | mariage
  Emma a trop lu de romans pour aimer la vie d'une femme de médecin de campagne.
Germinal | Émile Zola | Charpentier, 1885 | 592 p. | mine, grève
  Embauché dans une mine du Nord, Étienne découvre la faim, la solidarité et la colère.
Candide — ou l'Optimisme | Voltaire | Cramer, 1759 | 176 p. | conte philosophique
  Chassé d'un château où tout allait pour le mieux, un garçon confiant fait le tour des malheurs
  du monde. Court, féroce et drôle.
Bel-Ami | Guy de Maupassant | Havard, 1885 | 416 p. | presse, ambition
  Un ancien soldat sans talent mais beau garçon grimpe les étages d'un journal parisien.
Le Rouge et le Noir | Stendhal | Levasseur, 1830 | 576 p. | ambition
  Fils de charpentier, Julien Sorel hésite entre l'armée et l'Église pour échapper à son rang.
Le Père Goriot | Honoré de Balzac | Werdet, 1835 | 384 p. | famille, Paris
  Dans une pension misérable, un vieil homme se ruine pour deux filles qui ne viennent plus.
Lettres persanes | Montesquieu | Desbordes, 1721 | 352 p. | voyage, satire
  Deux Persans visitent la France et s'étonnent, par lettres, de tout ce que l'on y trouve normal.
Cyrano de Bergerac | Edmond Rostand | Charpentier et Fasquelle, 1897 | 320 p. | théâtre
  Il a l'esprit, il a l'épée, et un nez qui l'empêche de dire son amour : il le souffle à un autre.
Le Malade imaginaire | Molière | Ballard, 1673 | 160 p. | théâtre, comédie
  Argan se croit mourant et veut un médecin pour gendre. Sa servante a d'autres remèdes.
Pride and Prejudice | Jane Austen | Egerton, 1813 | 432 p. | mariage | Anglais
  Elizabeth Bennet judges Mr Darcy at first sight, and he her. Both take a long time to look again.
Great Expectations | Charles Dickens | Chapman and Hall, 1861 | 544 p. | orphelin | Anglais
  An orphan raised at the forge comes into money and forgets, for a while, who had been kind to him.
Don Quijote de la Mancha | Miguel de Cervantes | Juan de la Cuesta, 1605 | 1056 p. | chevalerie | Espagnol
  Un hidalgo enloquece de tanto leer y sale a los caminos a deshacer agravios, con Sancho detrás.

# Roman
Le Tour du monde en quatre-vingts jours | Jules Verne | Hetzel, 1873 | 320 p. | pari, voyage
  Un Anglais ponctuel parie sa fortune qu'il sera de retour à son club dans quatre-vingts jours.
Vingt mille lieues sous les mers | Jules Verne | Hetzel, 1870 | 608 p. | mer, capitaine
  Partis chasser un monstre marin, trois hommes deviennent les hôtes forcés du capitaine Nemo.
L'Île mystérieuse | Jules Verne | Hetzel, 1875 | 736 p. | île, entraide
  Cinq naufragés sans outils refont, de leurs mains, presque toute la civilisation.
Le Grand Meaulnes | Alain-Fournier | Émile-Paul, 1913 | 320 p. | adolescence
  Égaré un soir d'hiver, un écolier tombe sur une fête étrange et passe des années à la retrouver.
Paul et Virginie | Bernardin de Saint-Pierre | Didot, 1788 | 224 p. | océan Indien, île
  Deux enfants élevés ensemble sur une île de l'océan Indien grandissent loin du monde, qui finit
  par les rattraper.
La Dame aux camélias | Alexandre Dumas fils | Cadot, 1848 | 288 p. | amour
  Marguerite vit d'être aimée par des hommes riches, jusqu'au jour où elle aime à son tour.
Sans famille | Hector Malot | Dentu, 1878 | 544 p. | enfance, route
  Vendu à un musicien ambulant, Rémi apprend la route, les bêtes savantes et l'amitié.
La Mare au diable | George Sand | Desessart, 1846 | 192 p. | campagne
  Un veuf part chercher une femme au village voisin et se perd une nuit dans le brouillard.
Ourika | Claire de Duras | Ladvocat, 1823 | 112 p. | racisme, exil
  Élevée dans un salon parisien, une jeune Sénégalaise comprend un soir quel regard on pose sur elle.
Frankenstein | Mary Shelley | Lackington, 1818 | 288 p. | science, solitude | Anglais
  A student gives life to a creature and runs from it. The creature only wanted company.
María | Jorge Isaacs | Gaitán, 1867 | 336 p. | amor | Espagnol
  Efraín vuelve a la hacienda del Cauca y a la prima que ama, pero el tiempo que tienen es corto.
Marianna Sirca | Grazia Deledda | Treves, 1915 | 240 p. | Sardaigne | Italien
  Una donna ricca e sola, in Sardegna, ama un bandito che fu servo di suo padre.

# Fantasy
Alice au pays des merveilles | Lewis Carroll | Macmillan, 1865 | 192 p. | rêve
  Une petite fille suit un lapin pressé et tombe dans un monde qui raisonne de travers.
Le Livre de la jungle | Rudyard Kipling | Macmillan, 1894 | 256 p. | animaux
  Un enfant élevé par les loups apprend la loi de la jungle, et qu'elle n'est pas celle du village.
Peter Pan | James Matthew Barrie | Hodder and Stoughton, 1911 | 224 p. | enfance, vol
  Il ne veut pas grandir, il a perdu son ombre, et il revient la chercher par la fenêtre.
The Wonderful Wizard of Oz | L. Frank Baum | Hill, 1900 | 224 p. | cyclone | Anglais
  A cyclone drops Dorothy far from Kansas. The way home goes through a road of yellow brick.
Les Gardiens du tanety rouge | Ony Ramiandrisoa | Éditions du Jacaranda, 2019 | 368 p. | ancêtres, quête
  Quand les collines se mettent à parler, trois cousins d'Imerina doivent rendre un serment volé.

# Poésie
Les Fleurs du mal | Charles Baudelaire | Poulet-Malassis, 1857 | 256 p. | spleen
  La ville, l'ennui, les parfums et les bateaux : la beauté cherchée là où on ne la cherchait pas.
Presque-songes | Jean-Joseph Rabearivelo | Imprimerie de l'Imerina, 1934 | 96 p. | Imerina, nuit
  Des poèmes écrits en deux langues à la fois, où les zébus, les rizières et la nuit ont une voix.
Traduit de la nuit | Jean-Joseph Rabearivelo | Éditions de Mirages, 1935 | 88 p. | nuit, étoiles
  Trente poèmes qui guettent le moment où le ciel d'Antananarivo change de couleur.
Poésies | Arthur Rimbaud | Vanier, 1895 | 208 p. | jeunesse, révolte
  Écrits presque tous avant vingt ans : la bohème, les colères, les voyelles en couleurs.
Fables | Jean de La Fontaine | Barbin, 1668 | 480 p. | animaux, morale
  Loups, renards et grenouilles y parlent mieux que nous, et surtout de nous.
Leaves of Grass | Walt Whitman | Rome Brothers, 1855 | 416 p. | nature | Anglais
  One man sings himself and finds that everybody else is in the song.
Ny hainteny | Fanangonana | Trano Printy, 1913 | 160 p. | ohabolana, fitiavana | Malgache
  Teny kanto momba ny fitiavana, araka ny nanaovan'ny razana azy.

# Policier
Arsène Lupin, gentleman cambrioleur | Maurice Leblanc | Lafitte, 1907 | 288 p. | vol, déguisement
  Il annonce ses vols, s'excuse auprès des dames et s'évade quand cela lui chante.
Le Mystère de la chambre jaune | Gaston Leroux | L'Illustration, 1908 | 352 p. | énigme
  La porte était fermée de l'intérieur, la fenêtre grillée. Un reporter de dix-huit ans réfléchit.
Le Chien des Baskerville | Arthur Conan Doyle | Newnes, 1902 | 256 p. | lande, enquête
  Une malédiction de famille, des traces de pas sur la lande, et un détective qui n'y croit pas.
Double assassinat dans la rue Morgue | Edgar Allan Poe | Graham, 1841 | 96 p. | énigme, Paris
  Les témoins ont tous entendu une voix étrangère, mais chacun une langue différente.
L'Affaire Lerouge | Émile Gaboriau | Dentu, 1866 | 448 p. | enquête
  Une veuve trop tranquille est tuée près de Paris. Un vieux collectionneur de livres s'en mêle.
Silence à Soarano | Mahefa Rajaonary | Éditions du Jacaranda, 2016 | 272 p. | Antananarivo, gare
  Un gardien de nuit disparaît avec le registre des trains qui ne roulent plus depuis des années.
`;
