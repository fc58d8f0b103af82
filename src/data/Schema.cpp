#include "data/Schema.h"

#include <algorithm>
#include <cctype>
#include <sstream>

namespace {

enum class Has { Identifier, Stamps, Both };

struct Table {
    const char* Name;
    const char* Columns;
    Has Common = Has::Both;
};

// The base schema. Never add anything here: newer columns are declared in records, see Record::CompleteFile.
constexpr Table TABLES[] = {
    {"Projekt",
     "Bezeichnung VARCHAR(100), Kennung VARCHAR(50), ProjektBild BLOB, Haustyp INTEGER, "
     "AppVersion INTEGER, BauflaechenGroesse INTEGER, "},
    {"Adresse",
     "Projekt_UUID VARCHAR(36) NOT NULL, Anrede VARCHAR(100), Titel VARCHAR(100), Vorname VARCHAR(100), "
     "Nachname VARCHAR(100), Namenszusatz1 VARCHAR(100), Namenszusatz2 VARCHAR(100), "
     "Strasse VARCHAR(100), Hausnr VARCHAR(100), Plz VARCHAR(100), Ort VARCHAR(100), "
     "Ortsteil VARCHAR(100), Land VARCHAR(100), Telefon VARCHAR(100), Telefon2 VARCHAR(100), "
     "Mobil VARCHAR(100), Fax VARCHAR(100), Email VARCHAR(100), Homepage VARCHAR(100), "
     "Bundesland VARCHAR(100), AdressTyp INTEGER, "},
    {"Notiz",
     "Projekt_UUID VARCHAR(36) NOT NULL, OwnerUUID VARCHAR(36), OwnerType INTEGER, Header VARCHAR(100), "
     "Body TEXT, Type SMALLINT, "},
    {"Media",
     "Owner_UUID VARCHAR(36), OwnerType INTEGER, InfoDesc VARCHAR(255), MimeType VARCHAR(255), "
     "Content BLOB, "},
    {"Haus",
     "Projekt_UUID VARCHAR(36), HausAusrichtung INTEGER, DachForm INTEGER, DachBeheizt BOOL, "
     "DachBeheiztKomplett BOOL, Dachneigung FLOAT, DachDrempelHoehe FLOAT, DachGiebel FLOAT, "
     "DachH1 FLOAT, DachH2 FLOAT, DachS1 FLOAT, HausNutzung INTEGER, HausLage INTEGER, "
     "KorpusLichteRaumHoehe FLOAT, KorpusBeheizt BOOL, KellerLichteRaumHoehe FLOAT, KellerBeheizt BOOL, "
     "KellerAktiv BOOL, KellerImErdreich FLOAT, Fachwerk BOOL, Beruehrungsflaeche_A FLOAT, "
     "Beruehrungsflaeche_B FLOAT, Beruehrungsflaeche_C FLOAT, Beruehrungsflaeche_D FLOAT, "
     "Beruehrungsflaeche_E FLOAT, Beruehrungsflaeche_F FLOAT, Beruehrungsflaeche_G FLOAT, "
     "Beruehrungsflaeche_H FLOAT, Beruehrungsflaeche_A_Checked BOOL, Beruehrungsflaeche_B_Checked BOOL, "
     "Beruehrungsflaeche_C_Checked BOOL, Beruehrungsflaeche_D_Checked BOOL, "
     "Beruehrungsflaeche_E_Checked BOOL, Beruehrungsflaeche_F_Checked BOOL, "
     "Beruehrungsflaeche_G_Checked BOOL, Beruehrungsflaeche_H_Checked BOOL, "
     "Beruehrungsflaeche_Links FLOAT, Beruehrungsflaeche_Rechts FLOAT, Wandlaenge_A FLOAT, "
     "Wandlaenge_B FLOAT, Wandlaenge_C FLOAT, Wandlaenge_D FLOAT, Wandlaenge_E FLOAT, Wandlaenge_F FLOAT, "
     "Wandlaenge_G FLOAT, Wandlaenge_H FLOAT, Wandlaenge_J FLOAT, Baujahr INTEGER, Typologie INTEGER, "
     "Typologie_GebaeudeTyp INTEGER, Typologie_Kategorie VARCHAR(20), "},
    {"Bauteil",
     "Haus_UUID VARCHAR(36), UWert_Dach FLOAT, UWert_ObersteGeschossDecke FLOAT, UWert_AussenWand FLOAT, "
     "UWert_KellerDecke FLOAT, UWert_Fenster_Einfach FLOAT, UWert_Fenster_Doppel FLOAT, "
     "UWert_Fenster_Waermeschutz FLOAT, Daemmung_Dach FLOAT, Daemmung_ObersteGeschossDecke FLOAT, "
     "Daemmung_AussenWand FLOAT, Daemmung_KellerDecke FLOAT, isDaemmung_Dach BOOL, "
     "isDaemmung_ObersteGeschossDecke BOOL, isDaemmung_AussenWand BOOL, isDaemmung_KellerDecke BOOL, "
     "Baujahr INTEGER, "},
    {"Wand",
     "Geschoss_UUID VARCHAR(36), Raum_UUID VARCHAR(36), SortNum INTEGER, WandTyp INTEGER, "
     "Wandlaenge FLOAT, IsBeheizt BOOL, IsActive BOOL, PositionX FLOAT, PositionY FLOAT, PositionZ FLOAT, "
     "RotationX FLOAT, RotationY FLOAT, RotationZ FLOAT, ScaleX FLOAT, ScaleY FLOAT, ScaleZ FLOAT, "
     "U_Wert FLOAT, Ausrichtung INTEGER, Angrenztyp INTEGER, Angrenzart INTEGER, Name VARCHAR(100), "
     "Json TEXT, "},
    {"Geschoss",
     "Haus_UUID VARCHAR(36), Geschosstyp INTEGER, SortNum INTEGER, IsActive BOOL, IsBeheizt BOOL, "
     "LichteRaumhoehe FLOAT, PositionX FLOAT, PositionY FLOAT, PositionZ FLOAT, RotationX FLOAT, "
     "RotationY FLOAT, RotationZ FLOAT, ScaleX FLOAT, ScaleY FLOAT, ScaleZ FLOAT, GrundrissErfasst BOOL, "},
    {"Dach",
     "Haus_UUID VARCHAR(36), Dachtyp INTEGER, Beheizt BOOL, Teilbeheizt BOOL, Gedaemmt BOOL, Active BOOL, "
     "U_Wert FLOAT, PositionX FLOAT, PositionY FLOAT, PositionZ FLOAT, RotationX FLOAT, RotationY FLOAT, "
     "RotationZ FLOAT, ScaleX FLOAT, ScaleY FLOAT, ScaleZ FLOAT, "},
    {"Fenster",
     "Wand_UUID VARCHAR(36), Wand2_UUID VARCHAR(36), Wand_CAD_UUID VARCHAR(36), Json TEXT, "
     "FensterTyp INTEGER, SortNum INTEGER, U_Wert FLOAT, Anzahl INTEGER, Laenge FLOAT, Breite FLOAT, "
     "Angrenztyp INTEGER, Angrenzart INTEGER, Hoehe FLOAT, PositionX FLOAT, PositionY FLOAT, "
     "PositionZ FLOAT, IsVorlage BOOL, Vorlage_Haus_UUID VARCHAR(36), "},
    {"Anlagentechnik",
     "Haus_UUID VARCHAR(36), Geschoss_UUID VARCHAR(36), Raum_UUID VARCHAR(36), WaermeUebergabe INTEGER, "
     "TemperaturRegelung INTEGER, DaemmQualitaet INTEGER, Auslegung INTEGER, WaermeErzeuger INTEGER, "
     "Brennstoff INTEGER, WaermeErzeuger_Alter DATETIME, Leistung_Ist FLOAT, BeheizterBereich BOOL, "
     "WaermeErzeugerWasser INTEGER, Warmwasser_TankVolumen FLOAT, Warmwassererzeugung_ueber_Solar BOOL, "
     "Warmwassererzeugung_mit_Zirkulation BOOL, "},
    {"Verbrauch",
     "Anlagentechnik_UUID VARCHAR(36), Brennstoff INTEGER, Periode_Von DATETIME, Periode_Bis DATETIME, "
     "Verbrauchswert FLOAT, "},
    {"ProjektState",
     "Projekt_UUID VARCHAR(36), Gebaeudeart_Bearbeitet INTEGER, Gebaeudeform_Bearbeitet INTEGER, "
     "Dach_Bearbeitet INTEGER, Korpus_Keller_Bearbeitet INTEGER, Fenster_Bearbeitet INTEGER, "
     "Bauteile_Bearbeitet INTEGER, Heizung_Bearbeitet INTEGER, Warmwasser_Bearbeitet INTEGER, "
     "Verbrauchswerte_Bearbeitet INTEGER, "},
    {"Raum",
     "Geschoss_UUID VARCHAR(36), RaumId INTEGER, Name VARCHAR(50), GeschossNr INTEGER, "
     "Temperatur INTEGER, Luftwechselrate FLOAT, Nutzungsart INTEGER, Raumhoehe FLOAT, Raumflaeche FLOAT, "
     "Aufstellraum BOOL, Beheizt BOOL, "},
    {"Tuer",
     "Wand_UUID VARCHAR(36), Wand2_UUID VARCHAR(36), Wand_CAD_UUID VARCHAR(36), Json TEXT, "
     "Angrenztyp INTEGER, Angrenzart INTEGER, Breite FLOAT, Hoehe FLOAT, U_Wert FLOAT, PositionX FLOAT, "
     "PositionY FLOAT, PositionZ FLOAT, IsVorlage BOOL, Vorlage_Haus_UUID VARCHAR(36), "},
    {"Heizung",
     "Wand_UUID VARCHAR(36), Raum_CAD_UUID VARCHAR(36), Heizkreis_UUID VARCHAR(36), "
     "Bezeichnung VARCHAR(100), Kurzbezeichnung VARCHAR(30), RadiatorTyp INTEGER, HKTyp INTEGER, "
     "Exponent FLOAT, Normtemperatur INTEGER, Hoehe INTEGER, Laenge INTEGER, Tiefe INTEGER, "
     "Gliederzahl INTEGER, Fussbodenaufbau INTEGER, Estrichueberdeckung INTEGER, Innendurchmesser FLOAT, "
     "Bodenbelag INTEGER, Verlegeabstand FLOAT, Flaeche FLOAT, Verteiler_UUID VARCHAR(36), "
     "Leistung FLOAT, Entfernung INTEGER, Austauschbar BOOL, Ventileinsatz BOOL, "
     "Vorlaufventil_Voreinstellbar BOOL, Vorlaufventil_Groesse INTEGER, "
     "Vorlaufventil_Hersteller VARCHAR(100), Vorlaufventil_Typ VARCHAR(100), "
     "Vorlaufventil_Bauform INTEGER, Ruecklaufventil_Voreinstellbar BOOL, "
     "Ruecklaufventil_Groesse INTEGER, Ruecklaufventil_Hersteller VARCHAR(100), "
     "Ruecklaufventil_Typ VARCHAR(100), Ruecklaufventil_Bauform INTEGER, PositionX FLOAT, "
     "PositionY FLOAT, PositionZ FLOAT, IsVorlage BOOL, Vorlage_Haus_UUID VARCHAR(36), "},
    {"Waermeerzeuger",
     "Haus_UUID VARCHAR(36), Aufstellraum_UUID VARCHAR(36), Waermequelle INTEGER, "
     "Hersteller VARCHAR(100), Typ VARCHAR(100), Baujahr INTEGER, Brennwert BOOL, "
     "MaxKesseltemperatur INTEGER, MaxVorlauftemperatur INTEGER, MaxRuecklauftemperatur INTEGER, "
     "MindestvorlaufGefordert BOOL, MindestvorlaufTemperatur INTEGER, Anlagentyp INTEGER, "},
    {"Heizkreis",
     "Haus_UUID VARCHAR(36), Bezeichnung VARCHAR(40), Laengster_Strang INTEGER, "
     "Vorlauftemperatur_Gewuenscht BOOL, Vorlauftemperatur INTEGER, Temperatur_ueber_Mischer BOOL, "
     "Mischer_Typ INTEGER, Mischer_Nennweite INTEGER, Mischer_Kvs FLOAT, Fussbodenheizkreis BOOL, "},
    {"Heizkreispumpe",
     "Heizkreis_UUID VARCHAR(36), Waermeerzeuger_UUID VARCHAR(36), Name VARCHAR(100), "
     "Hersteller VARCHAR(100), Typ INTEGER, Nennweite INTEGER, Energielabel INTEGER, Austauschbar BOOL, "},
    {"HeizkreisRaum", "Heizkreis_UUID VARCHAR(36) NOT NULL, Raum_UUID VARCHAR(36) NOT NULL, ", Has::Stamps},
    {"Verteiler", "Heizkreis_UUID VARCHAR(36), Bezeichnung VARCHAR(50), Innendurchmesser INTEGER, Zuleitung INTEGER, "},
    // Unused, but part of every file.
    {"AppChanges",
     "Tablename VARCHAR(50) NOT NULL, Columnn VARCHAR(50) NOT NULL, Action VARCHAR(30) NOT NULL, "
     "InsertedAt DateTime NOT NULL",
     Has::Identifier},
};

constexpr const char* INDEXED[] = {"Projekt",        "Adresse",   "Notiz",        "Media",     "Haus",
                                   "Bauteil",        "Wand",      "Geschoss",     "Dach",      "Fenster",
                                   "Anlagentechnik", "Verbrauch", "ProjektState", "AppChanges"};

constexpr const char* IDENTIFIER = "UUID VARCHAR(36) NOT NULL, ";
constexpr const char* STAMPS =
    "StampCreate DATETIME NOT NULL, StampEdit DATETIME, StampAdded DATETIME, StampDeleted DATETIME, "
    "StampCloudSync DATETIME";

std::string Columns(const Table& table) {
    return std::string(table.Common == Has::Stamps ? "" : IDENTIFIER) + table.Columns +
           (table.Common == Has::Identifier ? "" : STAMPS);
}

std::string CreateTable(const Table& table) {
    return std::string("CREATE TABLE IF NOT EXISTS ") + table.Name + " (ID INTEGER PRIMARY KEY AUTOINCREMENT, " +
           Columns(table) + ")";
}

std::vector<std::string> ColumnsOf(SqliteDatabase& database, const std::string& table) {
    std::vector<std::string> names;
    for (const DataRow& column : database.Execute("PRAGMA table_info('" + table + "')"))
        names.push_back(std::get<std::string>(column["name"]));
    return names;
}

bool Contains(const std::vector<std::string>& names, const std::string& name) {
    return std::ranges::find(names, name) != names.end();
}

// Replaces the table Media of old files, in which photos could only belong to projects. Copies the columns that both
// have.
void RebuildMedia(SqliteDatabase& database) {
    const auto old = ColumnsOf(database, "Media");
    if (!Contains(old, "Projekt_UUID")) return;
    database.Execute("ALTER TABLE Media RENAME TO Media_temp");
    database.Execute(CreateTable(*std::ranges::find(TABLES, std::string_view("Media"), &Table::Name)));

    std::string into = "Owner_UUID", from = "Projekt_UUID";
    for (const std::string& column : ColumnsOf(database, "Media"))
        if (column != "Owner_UUID" && Contains(old, column)) {
            into += ", " + column;
            from += ", " + column;
        }
    database.Execute("INSERT INTO Media(" + into + ") SELECT " + from + " FROM Media_temp");
    database.Execute("UPDATE Media SET MimeType = '1'");
    database.Execute("DROP TABLE Media_temp");
}

void AddColumns(SqliteDatabase& database, const std::string& table, const std::vector<StoredColumn>& columns) {
    const auto existing = ColumnsOf(database, table);
    for (const auto& [name, type] : columns)
        if (!Contains(existing, name)) database.Execute("ALTER TABLE " + table + " ADD COLUMN " + name + " " + type);
}

}

std::vector<std::string> TableDefinition() {
    std::vector<std::string> statements;
    for (const Table& table : TABLES) statements.push_back(CreateTable(table));
    for (const std::string table : INDEXED) {
        const std::string index = char(std::tolower(table[0])) + table.substr(1) + "_id_idx";
        statements.push_back("CREATE UNIQUE INDEX IF NOT EXISTS " + index + " ON " + table + " (ID)");
    }
    return statements;
}

// Versions 2 and 4 only added columns, which Complete() adds.
void Migrate(SqliteDatabase& database, int version) {
    if (version == 1) AddColumns(database, "ProjektState", {{"Dachfenster_Bearbeitet", "INTEGER"}});
    if (version == 3) AddColumns(database, "Projekt", {{"BauflaechenGroesse", "INTEGER DEFAULT 2"}});
    if (version == 5) RebuildMedia(database);
    database.Execute("PRAGMA user_version = " + std::to_string(version));
}

void Complete(SqliteDatabase& database) {
    constexpr std::string_view NEEDED = " NOT NULL";  // not allowed for added columns
    for (const Table& table : TABLES) {
        std::vector<StoredColumn> columns;
        std::istringstream definition(Columns(table));
        for (std::string column; std::getline(definition >> std::ws, column, ',');) {
            if (const auto needed = column.find(NEEDED); needed != column.npos) column.erase(needed, NEEDED.size());
            const auto space = column.find(' ');
            columns.push_back({column.substr(0, space), column.substr(space + 1)});
        }
        AddColumns(database, table.Name, columns);
    }
    if (!database.IsReadOnly()) DropOtherIndices(database);  // indices of older files are as large as the tables
}

void IndexLists(SqliteDatabase& database) {
    for (const DataRow& list : database.Execute(
             "SELECT kind.name || '_' || owner.name || ' ON ' || kind.name || '(' || owner.name || ')' AS place "
             "FROM sqlite_master kind, pragma_table_info(kind.name) owner "
             "WHERE kind.type = 'table' AND kind.name <> 'Media' AND owner.name LIKE '%_UUID' "
             "AND owner.name NOT LIKE '%CAD%'"))
        database.Execute("CREATE INDEX IF NOT EXISTS " + std::get<std::string>(list["place"]));
}

void DropOtherIndices(SqliteDatabase& database) {
    for (const DataRow& index : database.Execute(
             "SELECT name FROM sqlite_master WHERE type = 'index' AND name NOT LIKE '%_id_idx' AND sql IS NOT NULL"))
        database.Execute("DROP INDEX " + std::get<std::string>(index["name"]));
}

void CompleteTable(SqliteDatabase& database, const std::string& table, const std::vector<StoredColumn>& columns) {
    database.Execute(CreateTable({table.c_str(), "", Has::Stamps}));
    AddColumns(database, table, columns);
}

void MakeDatabase(SqliteDatabase& database) {
    database.Execute("PRAGMA auto_vacuum = INCREMENTAL");  // allows DbManager::Shrink
    database.Begin();
    for (const std::string& statement : TableDefinition()) database.Execute(statement);
    for (int version = 1; version <= SCHEMA_VERSION; ++version) Migrate(database, version);
    Complete(database);
    database.Commit();
}
