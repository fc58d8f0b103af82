// When a wall is opened, moved or given a typed length, its windows and doors never overlap, and its radiators only if
// the wall has no free place for them. The typed length is stored.

#include <random>

#include "EditorTest.h"
#include "editor/AutoElements.h"
#include "editor/Deletion.h"
#include "editor/Shapes.h"
#include "model/WallSpace.h"
#include "plan/Bauflaechen.h"

namespace {

using enum WandAusrichtung;

class FurnishingsTest : public EditorTest {
protected:
    // Lists what overlaps, "Tuer at 1 and Fenster at 1.5 in R1", and what is wider than its wall. Empty if all is well.
    std::string Wrong() const {
        std::string text;
        for (const Raum& room : Storey->Raeume)
            for (const Wand& wall : room.RaumWaende) {
                const std::vector<Element*> all = wall.Elemente();
                for (const Element* one : all)
                    if (one->ErsteWand() == &wall && one->Bauteil() != Brimova_Bauteil::Heizung &&
                        one->PlanBreite() > wall.Inside().Length() + 0.01_d)
                        text += ToName(one->Bauteil()) + " in a wall of " + wall.Inside().Length().ToString() + "\n";
                for (const Element* one : all)
                    for (const Element* other : all)
                        if (one < other && Meet(*one, *other))
                            text += ToName(one->Bauteil()) + " at " + one->Along().ToString() + " and " +
                                    ToName(other->Bauteil()) + " at " + other->Along().ToString() + " in " +
                                    *room.Name + "\n";
            }
        return text;
    }

private:
    static bool Meet(const Element& one, const Element& other) {
        using enum Brimova_Bauteil;
        const auto isOver = [](const Element& window, const Element& heater) {
            return window.Bauteil() == Fenster && heater.Bauteil() == Heizung;
        };
        if (isOver(one, other) || isOver(other, one) || one.LiegtImBoden() != other.LiegtImBoden()) return false;
        // A heater may overlap something only if its wall has no free place for it.
        const auto hasNoPlace = [](const Element& heater) {
            return heater.Bauteil() == Heizung &&
                   !WallSpace(*heater.ErsteWand(), Heizung, &heater).Nearest(heater.Along(), heater.PlanBreite());
        };
        if (hasNoPlace(one) || hasNoPlace(other)) return false;
        return (one.Along() - other.Along()).Abs() * 2 < one.PlanBreite() + other.PlanBreite();
    }
};

}

TEST_F(FurnishingsTest, ElementsOfAnOpenedWallDoNotOverlap) {
    using enum Brimova_Bauteil;
    Draw({"aa"});
    Wand& wall = WallOf(Room(0), oben);
    const PlanRect half[] = {At(1, 1)};
    const struct {
        std::vector<std::pair<Brimova_Bauteil, Decimal>> parts;
        const char* told;
    } CASES[] = {
        {{{Tuer, 1}, {Fenster, 2.1_d}}, "shows R1\nOhne Platz an der Wand gelöscht: 1 Fenster\n"},
        {{{Heizung, 1}, {Tuer, 2.1_d}}, "shows R1\nGerückt: 1 Tür, 1 Heizfläche\n"},
        {{{Fenster, 3.6_d}, {Tuer, 2.5_d}, {Heizung, 3.6_d}},
         "shows R1\nOhne Platz an der Wand gelöscht: 1 Tür. Gerückt: 1 Fenster, 1 Heizfläche\n"},
    };
    for (const auto& [parts, told] : CASES) {
        for (const auto& [kind, along] : parts) ASSERT_TRUE(ErzeugeElement(*Editor, wall, kind, along));
        TakeSaid();
        const std::string before = Text(*House);
        EXPECT_TRUE(Raumunterteilung(*Editor, half, {&Room(0)}));
        EXPECT_EQ(TakeSaid(), told);
        EXPECT_EQ(Wrong(), "");
        Editor->Undo();
        EXPECT_EQ(Text(*House), before);
        for (std::size_t i = 0; i < parts.size(); ++i) Editor->Undo();
    }
}

TEST_F(FurnishingsTest, NoWindowIsWiderThanItsWall) {
    House->FensterVorlagen.front().Breite = 2;
    Storey->SetPlan({Cell({0, 3.6_d, 0, 3})});
    Wand& wall = WallOf(Room(0), oben);
    const Element* const window = ErzeugeElement(*Editor, wall, Brimova_Bauteil::Fenster, 1.6_d);
    ASSERT_TRUE(window);
    TakeSaid();
    EXPECT_FALSE(RaumVerlaengernVerkuerzen(*Editor, wall, 1.9_d, rechts));
    EXPECT_EQ(TakeSaid(), "Länge nicht geändert: Das Fenster liegt nicht vollständig auf der Wand\n");
    const PlanRect porch[] = {{1, 2.1_d, 3, 4}};
    EXPECT_TRUE(Raumunterteilung(*Editor, porch, {}));
    EXPECT_FALSE(window->HasRow());
    EXPECT_EQ(TakeSaid(), "shows R2\nRaum R2 wurde erstellt. Ohne Platz an der Wand gelöscht: 1 Fenster\n");
}

namespace {

class AnyPlan : public FurnishingsTest {
protected:
    std::size_t Any(std::size_t count) { return m_random() % count; }
    Raum& AnyRoom() { return Storey->Raeume[Any(Storey->Raeume.size())]; }
    Wand& AnyWall() {
        const auto& walls = AnyRoom().RaumWaende;
        return walls[Any(walls.size())];
    }

    std::string Draw() {
        const std::vector<PlanRect> tiles = Bauflaechen(Storey->Plan(), 2);
        const PlanRect tile[] = {tiles[Any(tiles.size())]};
        Raum* const room = Storey->Raeume.empty() || Any(2) ? nullptr : &AnyRoom();
        const bool enlarges = room && AreAdjacent(Cell(tile[0]), room->Plan());
        Raumunterteilung(*Editor, tile, enlarges ? std::vector{room} : std::vector<Raum*>());
        return "draw";
    }
    std::string JoinTwo() {
        Raum &one = AnyRoom(), &other = AnyRoom();
        if (&one != &other && AreAdjacent(one.Plan(), other.Plan())) Raumunterteilung(*Editor, {}, {&one, &other});
        return "join";
    }
    std::string DeleteRoom() {
        if (Any(2)) LoescheRaeume(*Editor, {&AnyRoom()});
        return "delete";
    }
    std::string Undo() {
        Editor->Undo();
        return "undo";
    }
    std::string Place() {
        Wand& wall = AnyWall();
        const Interval inside = wall.Inside();
        const auto kind = Brimova_Bauteil(1 + Any(3));
        const Decimal along = inside.Low + inside.Length() * Decimal(int(Any(101))) / 100;
        ErzeugeElement(*Editor, wall, kind, along);
        return "place " + ToName(kind) + " at " + along.ToString() + " in " + *wall.ParentRaum->Name;
    }
    std::string Type() {
        Wand& wall = AnyWall();
        const Guid room = wall.ParentRaum->UUID;
        const WandAusrichtung side = wall.Ausrichtung,
                              towards = AlongX(side) ? (Any(2) ? rechts : links) : (Any(2) ? oben : unten);
        const Decimal length = Decimal::Max(0.01_d, wall.Inside().Length() + Decimal(int(Any(300)) - 150) / 100);
        const std::string text = "type " + length.ToString() + " in " + *wall.ParentRaum->Name;
        if (!RaumVerlaengernVerkuerzen(*Editor, wall, length, towards)) {
            EXPECT_EQ(Said.find("Der Heizkörper"), std::string::npos) << Said;
            return text + " (refused)";
        }
        ++Typed;
        EXPECT_TRUE(std::ranges::any_of(Record::Find<Raum>(room)->RaumWaende, [&](const Wand& one) {
            return one.Ausrichtung == side && one.Inside().Length() == length;
        }));
        return text;
    }

    std::size_t Elements() const {
        std::size_t count = 0;
        for (const Raum& room : Storey->Raeume)
            for (const Wand& wall : room.RaumWaende)
                for (const Element* element : wall.Elemente()) count += element->ErsteWand() == &wall;
        return count;
    }

    std::mt19937 m_random;
    int Typed = 0;
};

}

TEST_F(AnyPlan, KeepsTypedLengthsAndElementsDoNotOverlap) {
    for (unsigned session = 0; session < 5; ++session) {
        const Transaction left;
        Editor->ResetVars();
        m_random.seed(session);
        House->FensterVorlagen.front().Breite = 1 + session % 2;
        FurnishingsTest::Draw({"aabb", "cdde"});
        std::string done, wrong;
        for (int step = 0; step < 60 && wrong.empty() && !HasFailure(); ++step) {
            const auto what = Storey->Raeume.empty() ? 0 : Any(10);
            const std::size_t before = Elements();
            TakeSaid();
            done += what == 0   ? Draw()
                    : what == 1 ? JoinTwo()
                    : what == 2 ? DeleteRoom()
                    : what == 3 ? Undo()
                    : what < 7  ? Type()
                                : Place();
            done += "; ";
            wrong = Wrong();
            const bool told = what == 2 || what == 3 || Said.find("gelöscht: ") != std::string::npos;
            if (Elements() < before && !told) wrong += "lost without a word";
        }
        EXPECT_EQ(wrong, "") << "session " << session << ": " << done;
    }
    EXPECT_GT(Typed, 50);
}
