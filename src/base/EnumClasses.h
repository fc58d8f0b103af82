#pragma once

#include <string>

// Enumerations that the whole app shares. The database, exported files and the desktop software store their members as
// numbers, so new members may only be added at the end.

// The app, its screens and documents

enum class AppVersion { Kelvora, BrimovaApp, OrmidanApp };
enum class Sprache { Deutsch, English };
enum class Projektanzeige { Liste, Kacheln };
enum class StatusType { None, Info, Warning, Error };
enum class PropertyPickerType { ScrollPicker, RadioPicker };
enum class SceneMode { Geometrie, Bauteile, Anlagen, Kamera, RaumGrundriss, Raum2D, Raum3D };
enum class KonstruktionsModi { Bauen, Assistent, Kamera, Loeschen, Bauteile };
enum class ProgKontext { Brimova, CAD, Energieberater };
enum class ProgrammKontext {
    Projekt,
    GebaeudeArt,
    GebaeudeForm,
    Dach,
    KorpusKeller,
    Fenster,
    Bauteile,
    Heizung,
    Warmwasser,
    Verbauchswerte,
    Zusammenfassung,
    None,
    Dachfenster,
    RaumFilter,
    Pumpe_Brimova
};
enum class Status { Teilweise, Vollstaendig, Kritisch, None };
enum class AktionsTyp { NeuerRaum, RaumLoeschen, RaumVerlaengern, RaeumeVerbinden, RaumSkalieren, AufstellraumSetzen };
enum class PDF_DocumentType {
    None,
    DORVANE_AusdruckErgebnisse,
    TRANDELL_Angebot,
    TRANDELL_Rechnung,
    VELMOR_MessBescheinigung,
    VELMOR_Quittung
};
enum class MimeType { None, Image, PDF };
enum class AdressTyp { Projekt, Bauherr, Planer, Sachbearbeiter, User };

// The house of the energy check

enum class HouseTypes { R_House, T_House, L_House, U_House, Benutzerdefiniert };
enum class HouseUse { Einfamilien, Zweifamilien, Mehrfamilien };
enum class HouseSituation { Freistehend, Eckhaus, Reihenhaus };
enum class HausTypologie { b1900, b1919, b1949, b1958, b1969, b1979, b1984, b1995 };
enum class Dachtypen { Flachdach, Krueppelwalmdach, Walmdach, Schraegdach, Satteldach };
enum class Ausrichtung { Nord, Nordost, Ost, Suedost, Sued, Suedwest, West, Nordwest };
enum class WandTypen {
    None,
    A_Seite,
    B_Seite,
    C_Seite,
    D_Seite,
    E_Seite,
    F_Seite,
    G_Seite,
    H_Seite,
    J_Seite,
    Bodenplatte,
    Geschossdecke
};
enum class FensterTyp { Einfach_Verglast, Doppelt_Verglast, Waermeschutz_Verglast };
enum class BauteilTyp { None, Dach, Fenster, Dachfenster, Feuerstaette, Geschoss, Tuer, Schicht };
enum class Schichtentyp { None, Bodenplatte, Geschossdecke, Wand, Fenster, Dach };
enum class NebengebaeudeTyp { Left, Right };
enum class Geschosstyp { Keller, Normal, Dachgeschoss, GeschossNebengebaeude };
enum class TechnicTypes { HeatingBoiler, WarmwaterSave, GasCounter, HeatPump };
enum class Bauteil_Angrenztyp { Aussen, Innen };
enum class Bauteil_Angrenzart { Aussenluft, Erdreich, unbeheizt, beheizt };

// The heating system in the energy check

enum class eWaermeUebergabe { Zentral, Fussboden, Dezentral };
enum class eTemperaturRegelung {
    Thermostatventil_Auslegungsproportionalbereich_2K,
    Thermostatventil_Auslegungsproportionalbereich_1K,
    elektronische_Regeleinrichtung,
    elektronische_Regeleinrichtung_Optimierungsfunktion,
    Einzelraumregelung_Zweipunktregler_2K_Schaltdifferenz,
    Einzelraumregelung_Zweipunktregler_05K_Schaltdifferenz,
    Einzelraumregelung,
    ohne_Einzelraumregelung_mit_zentraler_Vorregelung,
    ohne_Einzelraumregelung_ohne_zentrale_Vorregelung,
    ESC_1994_Handventile_gering_ohne_Tempvorregelung,
    ESC_1994_Handventile_haeufig_ohne_Tempvorregelung,
    ESC_1994_Handventile_gering_mit_Tempvorregelung,
    ESC_1994_Handventile_haeufig_mit_Tempvorregelung,
    ESC_1994_Thermostatventile_ohne_Tempvorregelung,
    ESC_1994_Thermostatventile_mit_Tempvorregelung,
    ESC_1994_Raumthermostat_ohne_Tempvorregelung,
    ESC_1994_2Punkt_Einzelraum_mit_Tempvorregelung,
    ESC_1994_stetige_Einzelraum_mit_Tempvorregelung,
    ESC_1994_ohne_Einzelraum_Aussenwandbereich,
    ESC_1994_ohne_Einzelraum_Innenwandbereich,
    ESC_1994_mit_Einzelraum_Aussenwandbereich,
    ESC_1994_mit_Einzelraum_Innenwandbereich
};
enum class eAuslegung { a_90_70, a_70_55, a_55_45, a_35_28 };
enum class eWaermeerzeuger {
    Standard_Kessel,
    NT_Kessel,
    NT_Kombi_Kessel,
    NT_Kombi_Kessel_Ohne_Kleinspeicher,
    Brennwert_Kessel,
    Brennwert_Kombi_Kessel,
    Brennwert_Kombi_Kessel_Ohne_Kleinspeicher,
    Biomasse_Waermerzeuger,
    Solewasser_Waermepumpe,
    Wasser_Wasser_Waermepumpe,
    Luft_Wasser_Waermepumpe,
    Nah_oder_Fernwaerme,
    Elektrischer_Heizstab,
    e1987_1994_Brennwert_Kessel,
    e1987_1994_NT_Geblaesekessel_Brennertausch,
    e1987_1994_NT_Geblaesekessel,
    e1987_1994_NT_Gas_Spezial_Heizkessel,
    e1987_1994_Geblaesekessel_Brennertausch,
    e1987_1994_Geblaesekessel,
    e1987_1994_Gas_Spezial_Heizkessel,
    e1987_1994_Feststoffkessel,
    e1987_1994_Umlaufwasserheizer,
    ESC_1987_1994_Vorratswasserheizer,
    vor_1987_Brennwertkessel,
    vor_1987_NT_Geblaesekessel_Brennertausch,
    vor_1987_NT_Geblaesekessel,
    e1978_1986_Geblaesekessel_Brennertausch,
    e1978_1986_Geblaesekessel,
    e1978_1986_Gas_Spezial_Heizkessel,
    e1978_1986_Feststoffkessel,
    e1978_1986_Umstell_Wechselbrandkessel,
    vor_1987_Umlaufwasserheizer,
    ESC_vor_1987_Vorratswasserheizer,
    e1979_1994_Sole_Wasser_Waermepumpe,
    e1979_1994_Wasser_Wasser_Waermepumpe,
    bis_1994_Luft_Wasser_Waermepumpe,
    bis_1994_Abluft_Wasser_Waermepumpe,
    bis_1994_Nah_Fern_Kompaktstation,
    ESC_bis_1994_Nah_Fern_Einelrohre_gut,
    ESC_bis_1994_Nah_Fern_Einzelrohre_maessig,
    ESC_bis_1994_Elektrokessel,
    ESC_bis_1994_Elektrozentralheizung,
    vor_1978_Geblaesekessel_Brennertausch,
    vor_1978_Geblaesekessel,
    vor_1978_Gas_Spezial_Heizkessel,
    vor_1978_Feststoffkessel,
    vor_1978_Umstell_Wechselbrrandkessel,
    bis_1978_Sole_Wasser_Waermepumpe,
    bis_1978_Wasser_Wasser_Waermepumpe,
    Elektro_Direktheizung,
    Elektro_Speicherheizung,
    Einzeloefen,
    Kacheloefen,
    Kaminofen,
    bis_1994_el_Direktheizung,
    bis_1994_el_Speicher_dezentr_Aufl,
    ESC_bis_1994_el_Direkt_Konvektor,
    ESC_bis_1994_el_Direkt_Fussboden,
    ESC_bis_1994_el_Fussbodenheizung,
    ESC_bis_1994_el_Speicher_zentr_Aufl_o_Restw,
    ESC_bis_1994_el_Speicher_zentr_Aufl_m_Restw,
    ESC_bis_1994_Holz_Einzelofen,
    e1985_1994_Oel_Einzelofen,
    e1985_1994_Gas_Einzelofen_Schornstein,
    e1985_1994_Gas_Einzelofen_Aussenwand,
    bis_1994_Kohle_Einzelofen,
    bis_1994_Kachelofen,
    bis_1984_Oel_Einzelofen,
    bis_1984_Gas_Einzelofen_Schornstein,
    bis_1984_Gas_Einzelofen_Aussenwand
};
enum class eWaermeerzeugerWarmwasser {
    Zentral_UberHeizung,
    Zentral_DirektBeheizterSpeicher,
    Wohnungszentral,
    Dezentral
};
enum class eBrennstoff {
    Heizoel,
    Erdgas_E,
    Erdgas_LL,
    Stadtgas,
    FluessigGas,
    Steinkohle,
    Koks,
    Braunkohle,
    StueckHolz,
    HolzHackschnitzel,
    HolzPellets,
    StromMix,
    StromMix_Hilfsenergie,
    StromMix_Nachtstrom,
    StromMix_Sondertarif,
    KraftWaerme_Fossil,
    KraftWaerme_Regenerativ,
    Heizwerk_Fossil,
    Heizwerk_Regenerativ,
    Sonnen_Energie,
    Heizungswasser
};
enum class eDaemmQualitaet {
    doppelte_EnEV,
    nach_EnEV,
    halbe_EnEV,
    maessig_Altbau,
    ungedaemmt_0_18,
    ungedaemmt_18_35,
    ungedaemmt_35_64,
    ungedaemmt_64_108,
    ungedaemmt,
    Rohrdurchmesser_1_3,
    Rohrdurchmesser_2_3,
    Rohrdurchmesser
};

// Rooms and the objects in them

enum class RaumTyp { None, Kueche, Bad, Schlafzimmer, Wohnzimmer, Buero };
enum class RaumNutzungsArt {
    Wohnraum,
    Schlafraum,
    Kueche,
    Bad_Dusche_Umkleide,
    WC,
    beheizter_Nebenraum,
    unbeheizter_Nebenraum,
    unbeheizter_Vorratsraum,
    benutzerdefiniert
};
enum class Zone { None, Kueche, Bad, Schlafzimmer, Wohnzimmer, Buero };
enum class MZoneType { none, DIN18599, DIN12831, VDI2078 };
enum class Model3DPositionCategory {
    Fuellen,
    FuellenAnDerWand,
    FuellenOhneWandkontakt,
    EinzelnZufall,
    EinzelnEcke,
    EinzelnWandkontakt,
    EinzelnWandkontaktKeineEcke,
    EinzelnOhneWandkontakt,
    EinzelnNische,
    Zufall,
    None,
    EinzelnPlusZ,
    EinzelnMinusZ,
    EinzelnPlusX,
    EinzelnMinusX
};
enum class Kategorisierungsart { None, TeilraumKategorie, Model3DPositionCategory, RaumTyp, Zone };
enum class TeilraumKategorie {
    None,
    Frei,
    EckeObenRechts,
    EckeObenLinks,
    EckeUntenRechts,
    EckeUntenLinks,
    WandObenUnten,
    WandRechtsLinks,
    WandOben,
    WandRechts,
    WandLinks,
    WandUnten,
    ObenOffen,
    UntenOffen,
    RechtsOffen,
    LinksOffen,
    Hauptraum,
    HatTuer,
    HatFenster
};
enum class WandAusrichtung { none, links, rechts, oben, unten };

// The heating system of a captured house

enum class Radiatortyp { Guss, Platte, Stahl, Roehrenradiator, Sonderbauform, Fussbodenheizung };
enum class HeizkoerperDistanceToPump { nah, mittel, weit };
enum class HeizkoerperNormtemperatur { _75_65_20, _70_55_20, _55_45_20 };
enum class Gebaeude_Anlagentyp {
    ein_Heizkreis,
    druckloser_Verteiler_mehrere_Straenge,
    Differenzdruckregler_pro_Strang
};
enum class Brimova_Bauteil { None, Tuer, Fenster, Heizung };
enum class VentilGroesse { DN_10_3_8, DN_15_1_2, DN_20_3_4, Ventileinsatz };
enum class VentilBauform { keine_Angaben, Eck, Durchgang, Axial, Winkeleck_links, Winkeleck_rechts };
enum class Brimova_MischerTyp { None, Drei_Wege, Vier_Wege, Benutzerdefiniert };
enum class Brimova_PumpenTyp { geregelt, einstellbar, geregelt_einstellbar };
enum class Brimova_Nennweite {
    None,
    DN15,
    DN20,
    DN25,
    DN30,
    DN32,
    DN33,
    DN35,
    DN36,
    DN40,
    DN45,
    DN50,
    DN65,
    DN80,
    DN100
};
enum class Energielabel { A_PPP, A_PP, A_P, A, B, C, D, E, F, G };
enum class Waermequelle { Heizkessel, Nah_Fernwaerme };
enum class Brimova_Typologie {
    Deutschland,
    Oesterreich,
    Bayern,
    Bremen,
    Hamburg,
    Hessen,
    Mainz,
    Niedersachsen,
    Nordrhein_Westfalen,
    Sachsen,
    Schleswig_Holstein
};
enum class Typologie_GebaeudeTyp {
    Einfamilienhaus_Freistehend,
    Einfamilienhaus_Reihenhaus,
    kleines_Mehrfamilienhaus,
    grosses_Mehrfamilienhaus,
    sonstige_Gebaeude
};
enum class Brimova_Fussbodenaufbau { nass, trocken };
enum class Brimova_Bodenbelag {
    Fliesen,
    Laminat,
    PVC,
    Teppich_5mm,
    Teppich_8mm,
    Teppich_12mm,
    Linoleum,
    Stabparkett,
    Mosaikparkett,
    Fertigparkett,
    Marmor,
    Kork
};
enum class BrimovaElementType {
    Gebaeude,
    Waermeerzeuger,
    Heizkreis,
    Etage,
    Pumpe,
    Raum,
    Wand,
    Heizflaeche,
    Tuer,
    Fenster,
    Verteiler
};

// The text that pickers and panels show for a member, in the language of the app. Empty for a number without a member.

const std::string& GetDescription(ProgrammKontext value);  // always empty: contexts are shown without a text
const std::string& GetDescription(HouseTypes value);
const std::string& GetDescription(HouseUse value);
const std::string& GetDescription(HouseSituation value);
const std::string& GetDescription(Dachtypen value);
const std::string& GetDescription(Ausrichtung value);
const std::string& GetDescription(Bauteil_Angrenzart value);
const std::string& GetDescription(eWaermeUebergabe value);
const std::string& GetDescription(eTemperaturRegelung value);
const std::string& GetDescription(eAuslegung value);
const std::string& GetDescription(eWaermeerzeuger value);
const std::string& GetDescription(eWaermeerzeugerWarmwasser value);
const std::string& GetDescription(eBrennstoff value);
const std::string& GetDescription(eDaemmQualitaet value);
const std::string& GetDescription(RaumNutzungsArt value);
const std::string& GetDescription(Radiatortyp value);
const std::string& GetDescription(HeizkoerperDistanceToPump value);
const std::string& GetDescription(HeizkoerperNormtemperatur value);
const std::string& GetDescription(Gebaeude_Anlagentyp value);
const std::string& GetDescription(VentilGroesse value);
const std::string& GetDescription(VentilBauform value);
const std::string& GetDescription(Brimova_PumpenTyp value);
const std::string& GetDescription(Brimova_Nennweite value);
const std::string& GetDescription(Energielabel value);
const std::string& GetDescription(Waermequelle value);
const std::string& GetDescription(Brimova_Typologie value);
const std::string& GetDescription(Typologie_GebaeudeTyp value);
const std::string& GetDescription(Brimova_Fussbodenaufbau value);
const std::string& GetDescription(Brimova_Bodenbelag value);
