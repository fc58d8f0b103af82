#include "HouseTest.h"
#include "plan/Move.h"

namespace {

class HeatingTest : public HouseTest {
protected:
    HeatingTest() { Draw({"aabb", "aabb"}); }
    ~HeatingTest() override { Heizung::FUSSBODEN_VORLAGE_ACTIVE = false; }

    Heizung& Place(std::size_t room, bool floorHeating = false, bool automatik = false) {
        Heizung::FUSSBODEN_VORLAGE_ACTIVE = floorHeating;
        Wand& wall = WallOf(Room(room), WandAusrichtung::oben);
        return *Heizung::Create(wall, wall.Plan().Center(), automatik);
    }
    // Lists each heater with its circuit and manifold, then each circuit with its rooms.
    std::string HeatingSystem() {
        return Ask("SELECT h.Bezeichnung, k.Bezeichnung, coalesce(v.Bezeichnung, '-') FROM Heizung h "
                   "JOIN Heizkreis k ON k.UUID = h.Heizkreis_UUID LEFT JOIN Verteiler v ON v.UUID = h.Verteiler_UUID "
                   "ORDER BY h.ID") +
               "\n" +
               Ask("SELECT k.Bezeichnung, group_concat(r.Name, '+') FROM HeizkreisRaum x CROSS JOIN Raum r ON r.UUID = "
                   "x.Raum_UUID CROSS JOIN Heizkreis k ON k.UUID = x.Heizkreis_UUID GROUP BY k.ID ORDER BY k.ID");
    }
};

}

TEST_F(HeatingTest, NewHouseHasGeneratorCircuitAndPresets) {
    EXPECT_EQ(Ask("SELECT Hersteller, Typ, MaxKesseltemperatur, MaxVorlauftemperatur, Anlagentyp FROM Waermeerzeuger"),
              "  85 85 none");
    EXPECT_EQ(Ask("SELECT Bezeichnung, Fussbodenheizkreis FROM Heizkreis"), "Heizkreis 1 none");
    EXPECT_EQ(Ask("SELECT Name, Typ, Nennweite, Energielabel, Austauschbar FROM Heizkreispumpe"),
              "Biral A 12 2''x170mm none 5 3 none");
    EXPECT_EQ(Ask("SELECT Bezeichnung, RadiatorTyp, Hoehe, Exponent FROM Heizung"),
              "Heizkörper Vorlage none 280 1.2999999523162842\nFussbodenheizung Vorlage 5 280 1.2999999523162842");
    EXPECT_EQ(House->Aufstellraum(), &Room(0));
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(HeatingTest, HeatersJoinCircuitsOfTheirKind) {
    const Heizung& first = Place(0);
    Place(0);
    const Heizung& floor = Place(1, true);
    Place(1, true, true);  // by the assistant: the room's first circuit decides
    EXPECT_EQ(HeatingSystem(),
              "Heizkörper 1 Heizkreis 1 -\nHeizkörper 2 Heizkreis 1 -\n"
              "Fußbodenheizung 1 Heizkreis 2 Verteiler 1\nHeizkörper 2 Heizkreis 1 -\n"
              "Heizkreis 1 R1+R2\nHeizkreis 2 R2");
    EXPECT_EQ(first.Entfernung, HeizkoerperDistanceToPump::mittel);
    EXPECT_EQ(first.Flaeche, 1);
    EXPECT_EQ(first.Position(), Vector3d(2.1_d, 0.85_d, 4.1_d));  // its middle, below the upper wall at 4.2 m
    EXPECT_EQ(floor.Flaeche, double(*Room(1).Raumflaeche));
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(HeatingTest, HeatersAreCountedInTheirRoom) {
    const auto names = [&](const Raum& room) {
        std::string text;
        for (const Heizung* heater : room.Heizkoerper())
            text += *heater->Bezeichnung + " (" + *heater->Kurzbezeichnung + ") ";
        return text;
    };
    Heizung &first = Place(0), &towels = Place(0);
    first.Delete();
    SettingsManager::Language = 1;
    Place(0);
    Place(0, true);
    SettingsManager::Language = 0;
    EXPECT_EQ(names(Room(0)), "Heizkörper 2 (HK 2) Heater 2 (HK 2) Floor heating 3 (FBH 3) ");

    towels.ChangeArt(Radiatortyp::Fussbodenheizung);
    EXPECT_EQ(names(Room(0)), "Fußbodenheizung 1 (FBH 1) Heater 2 (HK 2) Floor heating 3 (FBH 3) ");
    towels.Bezeichnung = "R2";  // a name that the user has typed
    towels.ChangeArt(Radiatortyp::Guss);
    Place(1);
    std::vector<PlanRoom> plan = Storey->Plan();
    Join(plan[0], plan[1]);
    plan[1].Walls.clear();
    Storey->SetPlan(plan);
    const std::string joined = "R2 (HK 1) Heater 2 (HK 2) Floor heating 3 (FBH 3) Heizkörper 1 (HK 1) ";
    EXPECT_EQ(names(Room(0)), joined);

    Geschoss& above = House->AddFloorBrimova(2);
    above.Kopiere(*Storey);
    EXPECT_EQ(names(Room(0)), joined);
    std::string copied = names(above.Raeume[0]);
    EXPECT_EQ(std::ranges::count(copied, '('), 4);
    for (const char number : {'1', '2', '3', '4'}) EXPECT_EQ(std::ranges::count(copied, number), 2) << copied;
}

TEST_F(HeatingTest, HeatersAndRoomsOfADeletedCircuitMoveToAnother) {
    Place(0);
    Place(1, true);
    Heizkreis& radiators = House->Heizkreise[0];
    const auto other = Heizkreis::Create(*House);
    const auto floors = Heizkreis::Create(*House, true);
    floors->CreateVerteiler();
    House->Heizkreise[1].Delete(false);
    radiators.Delete(false);
    EXPECT_EQ(HeatingSystem(),
              "Heizkörper 1 Heizkreis 3 -\nFußbodenheizung 1 Heizkreis 4 Verteiler 1\n"
              "Heizkreis 3 R1\nHeizkreis 4 R2");
    EXPECT_EQ(Ask("SELECT count(*) FROM Heizkreispumpe"), "2");
    other->Delete(true);
    EXPECT_EQ(Room(0).Heizkoerper().size(), 0u);
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(HeatingTest, DeletingACircuitKeepsTheHeatersOfUnreadableRooms) {
    Place(0);
    DbManager::Connection().Execute("UPDATE Wand SET PositionX = 100000 WHERE ID <= 4");
    House = DataManager::Current_Haus = Haus::Open(*Project);
    House->Heizkreise[0].Delete(true);
    EXPECT_EQ(Ask("SELECT count(Wand_UUID) FROM Heizung"), "1");
}

TEST_F(HeatingTest, HeatersJoinAnotherCircuitWhenTheirsIsMissing) {
    Heizung &radiator = Place(0), &floor = Place(0, true);
    Heizkreis::Create(*House);
    Transaction transaction;
    Room(0).Delete();
    const Changes deleted = transaction.Commit();
    for (const int circuit : {1, 0}) House->Heizkreise[circuit].Delete(false);
    deleted.Revert();
    for (Heizung* heater : {&radiator, &floor}) heater->RejoinHeizkreis();
    const std::string expected =
        "Heizkörper 1 Heizkreis 3 -\nFußbodenheizung 2 Heizkreis 2 Verteiler 1\n"
        "Heizkreis 3 R2+R1\nHeizkreis 2 R1";
    EXPECT_EQ(HeatingSystem(), expected);

    // Older versions left heaters whose circuits and manifolds no longer exist.
    DbManager::Connection().Execute(
        "UPDATE Heizung SET Heizkreis_UUID = UUID, Verteiler_UUID = UUID WHERE IsVorlage IS NULL");
    EXPECT_EQ(Reopened(), Text(*House));
    EXPECT_EQ(HeatingSystem(), expected);
}

TEST_F(HeatingTest, ANewFloorHeatingGetsTheRemainingArea) {
    Heizung& first = Place(0, true);
    const double room = double(*Room(0).Raumflaeche);
    EXPECT_EQ(first.Flaeche, room);
    EXPECT_EQ(Place(0, true).Flaeche, 0);
    first.Flaeche = 7.2;  // an area that the user has typed
    EXPECT_EQ(Place(0, true).Flaeche, double(*Room(0).Raumflaeche - 7.2_d));
    Heizung& radiator = Place(0);
    first.Flaeche = 5;
    radiator.ChangeArt(Radiatortyp::Fussbodenheizung);
    EXPECT_EQ(radiator.Flaeche, 2.2);

    std::vector<PlanRoom> plan = Storey->Plan();
    Resize(plan, WallOf(Room(0), WandAusrichtung::links).UUID, 1, WandAusrichtung::oben);
    Storey->SetPlan(plan);
    EXPECT_LT(double(*Room(0).Raumflaeche), 5);
    EXPECT_EQ(first.Flaeche, 5);
}

TEST_F(HeatingTest, RadiatorsAndFloorHeatingsNeverShareACircuit) {
    Heizung& one = Place(0);
    one.Gliederzahl = 10;
    EXPECT_FALSE(one.NeedsNewHeizkreis(Radiatortyp::Fussbodenheizung));
    one.ChangeArt(Radiatortyp::Fussbodenheizung);
    EXPECT_EQ(one.Leistung, 750);  // kept, as no catalogue has floor heatings
    EXPECT_EQ(HeatingSystem(), "Fußbodenheizung 1 Heizkreis 1 Verteiler 1\nHeizkreis 1 R1+R2");
    one.ChangeArt(Radiatortyp::Platte);
    EXPECT_EQ(Ask("SELECT count(*) FROM Verteiler"), "0");
    Place(0);
    EXPECT_TRUE(one.NeedsNewHeizkreis(Radiatortyp::Fussbodenheizung));
    one.ChangeArt(Radiatortyp::Fussbodenheizung);
    EXPECT_EQ(one.Heizkreise(), std::vector{&House->Heizkreise[1]});
    EXPECT_EQ(HeatingSystem(),
              "Fußbodenheizung 1 Heizkreis 2 Verteiler 1\nHeizkörper 2 Heizkreis 1 -\n"
              "Heizkreis 1 R1+R2\nHeizkreis 2 R1");
}

TEST_F(HeatingTest, SizesAndValvesAreAlwaysThoseOfTheCatalogue) {
    Heizung& heater = Place(0);
    heater.Hoehe = 980;
    heater.Tiefe = 220;
    const double section = heater.Leistung;
    EXPECT_GT(section, 75);
    heater.Gliederzahl = 10;
    EXPECT_NEAR(heater.Leistung, 10 * section, 0.01);
    heater.Hoehe = 680;  // not made with a depth of 220 mm
    EXPECT_EQ(heater.Tiefe, 110);
    heater.RadiatorTyp = Radiatortyp::Platte;
    EXPECT_EQ(heater.Laenge, 400);
    heater.RadiatorTyp = Radiatortyp::Sonderbauform;
    EXPECT_EQ(heater.Leistung, 0);
    heater.Exponent = 1.2;
    heater.Normtemperatur = HeizkoerperNormtemperatur::_55_45_20;
    heater.RadiatorTyp = Radiatortyp::Platte;
    EXPECT_EQ(heater.Exponent, Heizung::Vorlage(*House, false).Exponent);
    EXPECT_EQ(heater.Normtemperatur, HeizkoerperNormtemperatur::_75_65_20);

    heater.Vorlaufventil_Groesse = VentilGroesse::DN_20_3_4;
    heater.Ventileinsatz = true;
    EXPECT_EQ(heater.Vorlaufventil_Groesse, VentilGroesse::DN_15_1_2);
    heater.Vorlaufventil_Hersteller = "Anderer Hersteller";
    EXPECT_EQ(heater.Vorlaufventil_Typ, "Automatisch");
    EXPECT_EQ(heater.Ruecklaufventil_Typ, "RA-DV(mit RA 2000 Fühler)");  // does not follow the supply valve yet
    heater.Ruecklaufventil_Voreinstellbar = true;
    EXPECT_EQ(heater.Ruecklaufventil_Hersteller, "Anderer Hersteller");
    EXPECT_EQ(heater.Ruecklaufventil_Typ, "Automatisch");
    Heizung::Vorlage(*House, true).Vorlaufventil_Voreinstellbar = true;
    Heizung::Vorlage(*House, true).Vorlaufventil_Hersteller = "Buderus";
    EXPECT_EQ(Place(1, true).Vorlaufventil_Hersteller, "Buderus")
        << "a new heater does not have the valve of its preset";
}

TEST_F(HeatingTest, AHeaterTakesOverTheValuesOfAnother) {
    Heizung &panel = Place(0), &special = Place(0), &floor = Place(0, true), &other = Place(1);
    panel.RadiatorTyp = Radiatortyp::Platte;
    panel.HKTyp = 33;
    panel.Laenge = 1800;
    panel.Ruecklaufventil_Voreinstellbar = true;
    panel.Ruecklaufventil_Hersteller = "Anderer Hersteller";
    special.RadiatorTyp = Radiatortyp::Sonderbauform;
    special.Exponent = 1.25;
    special.Leistung = 1234.5;
    floor.Verlegeabstand = 12.5;
    floor.Flaeche = 3.75;
    other.Bezeichnung = "Bad";
    const Vector3d place = other.Position();
    for (const Heizung* source : {&floor, &panel, &special, &floor, &special, &panel}) {
        other.KopiereWerte(*source);
        for (const auto& [name, value] : source->Row())
            if (name != "Wand_UUID" && name.find("ezeichnung") == name.npos && !name.starts_with("Position")) {
                EXPECT_EQ(other.FindValue(name).Text(), source->FindValue(name).Text()) << name;
            }
        EXPECT_EQ(other.Bezeichnung, "Bad");
        EXPECT_EQ(other.Position(), place);
        EXPECT_TRUE(other.Heizkreis->HasRaum(Room(1)));
    }
    EXPECT_EQ(House->Heizkreise.size(), 2u);

    const auto project = std::make_shared<Projekt>();
    project->Insert();
    const auto house = Haus::Open(*project);
    Draw({"a"}, *house->getGeschoss(1));
    other.KopiereWerte(*Heizung::Create(WallOf(house->getGeschoss(1)->Raeume[0], WandAusrichtung::oben), 1));
    EXPECT_EQ(other.RadiatorTyp, Radiatortyp::Guss);
    EXPECT_EQ(other.Heizkreis, panel.Heizkreis) << "has joined a circuit of another house";
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(HeatingTest, SizesOfOlderFilesAreCorrected) {
    Heizung& stored = Place(0);
    EXPECT_EQ(stored.Hoehe, 280);
    stored.Hoehe = 400;
    stored.Gliederzahl = 3;
    EXPECT_EQ(stored.Hoehe, 280);
    EXPECT_EQ(stored.Leistung, 3 * 75);
    Heizung::Vorlage(*House, false).Hoehe = 400;
    EXPECT_EQ(Place(1).Hoehe, 280);
}

// Older versions left some windows and radiators beside their wall, and gave radiators that had been floor heatings the
// area of their room.
TEST_F(HeatingTest, RadiatorsOfOlderFilesReturnToTheirWall) {
    Place(0);
    RaumFenster::Create(WallOf(Room(1), WandAusrichtung::unten), 6);
    const std::string before = Text(*House);
    for (const char* table : {"Heizung", "Fenster"})
        DbManager::Connection().Execute(std::string("UPDATE ") + table +
                                        " SET PositionZ = PositionZ + 0.6 WHERE IsVorlage IS NULL");
    DbManager::Connection().Execute("UPDATE Heizung SET Flaeche = 12 WHERE IsVorlage IS NULL");
    EXPECT_EQ(Reopened(), before);
}

// Older files have sizes and valves that are no longer on offer. Whichever value the user changes first, he gets what
// he chooses, and the other values are adapted.
TEST_F(HeatingTest, EachValueCanBeChangedWhateverIsStored) {
    Heizung& heater = Place(0);
    const struct {
        Radiatortyp kind;
        int type, height, depth;
        bool insert;
        VentilGroesse size;
        const char* maker;
    } STORED[] = {
        {Radiatortyp::Guss, 10, 400, 110, false, VentilGroesse::DN_20_3_4, "Danfoss"},
        {Radiatortyp::Stahl, 10, 601, 110, true, VentilGroesse::DN_20_3_4, "Honeywell / MNG"},
        {Radiatortyp::Roehrenradiator, 10, 190, 225, true, VentilGroesse::DN_15_1_2, "Neu"},
        {Radiatortyp::Platte, 13, 555, 0, false, VentilGroesse::Ventileinsatz, "Kermi"},
        {Radiatortyp::Fussbodenheizung, 10, 280, 250, false, VentilGroesse::DN_10_3_8, "Danfoss"},
    };
    for (const auto& [kind, type, height, depth, insert, size, maker] : STORED) {
        const DataRow row{{"RadiatorTyp", int(kind)},
                          {"HKTyp", type},
                          {"Hoehe", height},
                          {"Tiefe", depth},
                          {"Laenge", 1500},
                          {"Leistung", 1},
                          {"Ventileinsatz", insert},
                          {"Vorlaufventil_Voreinstellbar", 1},
                          {"Vorlaufventil_Groesse", int(size)},
                          {"Vorlaufventil_Hersteller", maker},
                          {"Vorlaufventil_Typ", "?"},
                          {"Ruecklaufventil_Voreinstellbar", 1},
                          {"Ruecklaufventil_Groesse", int(size)},
                          {"Ruecklaufventil_Hersteller", maker},
                          {"Ruecklaufventil_Typ", "?"}};
        for (const char* name :
             {"HKTyp", "Hoehe", "Tiefe", "Laenge", "Vorlaufventil_Groesse", "Vorlaufventil_Hersteller",
              "Vorlaufventil_Typ", "Ruecklaufventil_Groesse", "Ruecklaufventil_Hersteller", "Ruecklaufventil_Typ"}) {
            SCOPED_TRACE(GetDescription(kind) + ", " + name);
            heater.Load(row);
            NamedValue& value = heater.FindValue(name);
            if (heater.FieldModeOf(value) == FieldMode::Hidden) continue;
            EXPECT_FALSE(heater.Offers(value).empty());
            for (const std::string& choice : heater.Offers(value)) {
                heater.Load(row);
                if (value.Text() == choice) continue;
                value.Enter(choice);
                EXPECT_EQ(value.Text(), choice);
                const std::size_t valve = std::string_view(name).find('_');
                if (valve == std::string::npos) {
                    EXPECT_EQ(heater.Leistung, BrimovaDaten::Heizleistung(heater.Masse()));
                    EXPECT_TRUE(value.Is(heater.Laenge) || heater.Laenge == 1500);
                    continue;
                }
                for (const char* other : {"_Groesse", "_Hersteller", "_Typ"}) {
                    const NamedValue& follows = heater.FindValue(std::string(name, valve) + other);
                    EXPECT_TRUE(std::ranges::count(heater.Offers(follows), follows.Text())) << follows.Text();
                }
            }
        }
    }
}

TEST_F(HeatingTest, ACircuitFindsItsMixerInTheCatalogue) {
    Heizkreis& circuit = House->Heizkreise[0];
    for (const Mischer_Data& mixer : BrimovaDaten::MischerDaten()) {
        circuit.SetMischer(mixer);
        EXPECT_EQ(circuit.Mischer(), &mixer) << mixer.Beschreibung;
        const I18n_String name = circuit.TextForUser(circuit.Mischer_Beschreibung, mixer.Beschreibung);
        EXPECT_NE(name.en, name.de) << "the catalogue has only German names";
    }
    circuit.Mischer_Kvs = 3.5;  // a mixer that is not in the catalogue
    EXPECT_EQ(circuit.Mischer(), &BrimovaDaten::MischerDaten().back());
    circuit.Mischer_Typ = Brimova_MischerTyp::Drei_Wege;
    EXPECT_FALSE(circuit.Mischer());
}

TEST_F(HeatingTest, TheTypeOfHeatingSystemDecidesWhereThePumpsAre) {
    const auto other = Heizkreis::Create(*House);
    Waermeerzeuger& generator = House->Waermeerzeuger();
    generator.ChangeAnlagentyp(Gebaeude_Anlagentyp::Differenzdruckregler_pro_Strang);
    EXPECT_TRUE(generator.Pumpe());
    EXPECT_FALSE(other->Pumpe());
    EXPECT_FALSE(Heizkreis::Create(*House)->Pumpe());
    generator.ChangeAnlagentyp(Gebaeude_Anlagentyp::ein_Heizkreis);
    EXPECT_FALSE(generator.Pumpe());
    EXPECT_EQ(Ask("SELECT count(*) FROM Heizkreispumpe"), "3");

    other->Pumpe()->SetData(BrimovaDaten::PumpList()[7]);
    for (const bool there : {false, true}) other->Pumpe_Vorhanden = there;
    EXPECT_EQ(other->Pumpe()->PumpData(), BrimovaDaten::PumpList()[0]);
    EXPECT_EQ(Reopened(), Text(*House));
}

TEST_F(HeatingTest, BoilerStandsInOneRoom) {
    Waermeerzeuger& generator = House->Waermeerzeuger();
    const Vector3d first = *generator.Position();
    Transaction transaction;
    generator.SetAufstellraum(Room(1));
    const Changes moved = transaction.Commit();
    EXPECT_FALSE(Room(0).Aufstellraum);
    EXPECT_EQ(House->Aufstellraum(), &Room(1));
    EXPECT_TRUE(Contains(Room(1).Plan(), *generator.Position()));
    moved.Revert();
    EXPECT_EQ(*generator.Position(), first);
    Geschoss& above = House->AddFloorBrimova(2);
    Draw({"a a", "a a", "aaa"}, above);
    generator.SetAufstellraum(above.Raeume[0]);
    EXPECT_TRUE(Contains(above.Raeume[0].Plan(), *generator.Position()));

    // A boiler in the cellar stays there when rooms are drawn on the ground floor.
    Geschoss& cellar = House->AddFloorBrimova(0);
    Draw({"a"}, cellar);
    generator.SetAufstellraum(cellar.Raeume[0]);
    Storey->SetPlan({});
    Draw({"a"});
    EXPECT_EQ(House->Aufstellraum(), &cellar.Raeume[0]);
}

TEST_F(HeatingTest, JoinedRoomsKeepHeatersCircuitsAndBoiler) {
    Place(0);
    Place(1, true);
    for (const std::size_t room : {0, 1}) Room(room).Name = room ? "Flur" : "Bad";
    Room(0).Nutzungsart = RaumNutzungsArt::Bad_Dusche_Umkleide;
    std::vector<PlanRoom> plan = Storey->Plan();
    Join(plan[1], plan[0]);
    plan[0].Walls.clear();
    Storey->SetPlan(plan);
    EXPECT_EQ(*Room(0).Name, "Flur");
    EXPECT_EQ(*Room(0).Temperatur, 20);
    EXPECT_EQ(Room(0).Heizkoerper().size(), 2u);
    EXPECT_EQ(Room(0).Heizkreise.size(), 2u);
    EXPECT_EQ(House->Aufstellraum(), &Room(0));
    EXPECT_EQ(House->Waermeerzeuger().Aufstellraum, &Room(0));
    EXPECT_EQ(Reopened(), Text(*House));

    // A room that is joined with all rooms around it keeps none of its walls.
    Storey->SetPlan({});
    Draw({"aaa", "aba", "ccc"});
    Place(1, true);
    House->Waermeerzeuger().SetAufstellraum(Room(1));
    plan = Storey->Plan();
    for (const std::size_t other : {1, 2}) {
        Join(plan[0], plan[other]);
        plan[other].Walls.clear();
    }
    Storey->SetPlan(plan);
    EXPECT_EQ(Room(0).Heizkreise.size(), 2u);
    EXPECT_EQ(House->Waermeerzeuger().Aufstellraum, &Room(0));

    // A new room may take the place of another one.
    Storey->SetPlan({Cell({0, 6.3_d, 0, 6.3_d})});
    EXPECT_EQ(Room(0).Heizkreise.size(), 2u);
    EXPECT_EQ(House->Waermeerzeuger().Aufstellraum, &Room(0));
}
