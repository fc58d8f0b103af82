#include "editor/AnalyzerWalls.h"

#include <set>

#include "core/GameLoop.h"
#include "core/Logger.h"
#include "core/MainManager.h"
#include "core/Messages.h"
#include "data/DBUpload.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "data/Schema.h"
#include "editor/RoomManager.h"
#include "model/Angrenzung.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"
#include "plan/WallLines.h"

REGISTER_COMPONENT(AnalyzerWalls)

namespace {

// Writes the columns that the desktop software reads, unless the stored row has the same values already.
void Write(const char* table, const Record& record, const DataRow& texts) {
    std::string columns;
    for (const auto& [column, text] : texts) columns += (columns.empty() ? "" : ", ") + column;
    const DataTable stored = DbManager::SelectTable(table, {{"ID", record.RowNumber()}}, "ID", columns);
    if (stored.at(0) != texts) DbManager::UpdateObject(table, record.RowNumber(), texts);
}

PlanOpening Place(const Oeffnung& opening) {
    PlanWall place = opening.ErsteWand()->Plan();
    const Decimal middle = opening.Along(), half = opening.PlanBreite() / 2, height(*opening.Hoehe);
    place.Low = middle - half;
    place.High = middle + half;
    return {place, opening.Position().y - height / 2, height};
}

// Writes a window or a door, moved onto the line that represents its wall.
template <class Kind, class Text>
void WriteOpening(const char* table, const Kind& opening, const std::vector<WallLines>& lines,
                  const std::vector<Wand*>& walls, const Text& textFor) {
    PlanOpening place = Place(opening);
    const std::size_t line = LineOf(place.Place, lines);
    if (line >= std::min(lines.size(), walls.size())) return;
    place.Place.Line = lines[line].Middle();
    Write(table, opening, {{"Wand_CAD_UUID", walls[line]->UUID->ToString()}, {"Json", textFor(place, lines[line])}});
}

// Suppresses messages to the user during its lifetime. The log still gets them.
class Silence {
public:
    Silence() = default;
    Silence(const Silence&) = delete;
    ~Silence() { Messages::ToUser = std::move(m_before); }

private:
    std::unique_ptr<Messages> m_before = std::exchange(Messages::ToUser, std::make_unique<Messages>());
};

// Keeps an index for each foreign key during its lifetime. If dropping the indices fails, the next upload or start
// drops them.
class ListIndices {
public:
    ListIndices() { Change(&IndexLists); }
    ListIndices(const ListIndices&) = delete;
    ~ListIndices() { Logger::Try("ListIndices", &Drop); }

    static void Drop() { Change(&DropOtherIndices); }

private:
    static void Change(void (*indices)(SqliteDatabase&)) {
        Transaction transaction;
        indices(DbManager::Connection());
        transaction.Commit();
    }
};

// Whether the error is temporary, and no fault of the house: another program uses the file, or the disk is full.
bool IsTemporary(const std::exception& why) {
    using enum SqliteException::Cause;
    const auto* known = dynamic_cast<const SqliteException*>(&why);
    return known && (known->Why == Busy || known->Why == Full);
}

}

void AnalyzerWalls::OnCreate() {
    GenericSingleton::OnCreate();
    GameLoop::UpdateAll3dData = [] { Instance()->UpdateAll3dData(); };
    DBUpload::UpdateFile = &AnalyzerWalls::UpdateFile;
    Transaction::OnCommit.Add(this, [this](const Changes&) { m_changed = true; });
}

void AnalyzerWalls::UpdateAll3dData() {
    if (MainManager::TutorialActive) return;  // the tutorial has data of its own
    const std::shared_ptr<Haus> house = DataManager::Current_Haus;
    if (!house || (!m_changed && m_seen.lock() == house)) return;
    const Lock::Holder reading = MainManager::InitPhase.Hold();
    const bool done = RoomManager::Instance()->Do("UpdateAll3dData", Undoable::No, [&] { Update(*house); });
    m_seen = house;
    m_changed = !done;
}

Routine AnalyzerWalls::UpdateFile() {
    if (DbManager::IsReadOnly()) co_return;
    std::set<std::string> captured;  // projects with rooms: opening any other house would create its records
    for (const DataRow& row :
         DbManager::Connection().Execute("SELECT Projekt_UUID FROM Haus WHERE UUID IN (SELECT Haus_UUID FROM Geschoss "
                                         "WHERE UUID IN (SELECT Geschoss_UUID FROM Raum))"))
        captured.insert(TextOf(row["Projekt_UUID"]));
    const ListIndices indices;
    const auto projects = DataManager::Projekte;
    for (const auto& project : projects) {
        if (!captured.contains(project->UUID->ToString())) continue;
        UpdateHouse(*project);
        co_await NextFrame{};
    }
    indices.Drop();  // the indices must not be uploaded
}

// Opening a house may also repair its records: the repairs are stored along with the texts, which describe the result.
void AnalyzerWalls::UpdateHouse(Projekt& project) {
    const Silence silence;  // the user has not opened this house
    const Lock::Holder reading = MainManager::InitPhase.Hold();
    try {
        Transaction transaction;
        const std::shared_ptr<Haus> open = DataManager::Current_Haus;
        const auto house = open && open->Owner == &project ? open : Haus::Open(project);
        if (!house->IsWhole()) return;  // texts without the damaged rooms would be worse than the old ones
        Update(*house);
        transaction.Commit();
    } catch (const std::exception& why) {
        if (IsTemporary(why)) throw;
        Logger::Log(std::string("Fehler in UpdateHouse: ") + why.what());
    }
}

void AnalyzerWalls::Update(const Haus& house) {
    for (Geschoss& storey : house.Geschosse) UpdateInnerOutterWalls(storey);
}

void AnalyzerWalls::UpdateInnerOutterWalls(Geschoss& storey) {
    Angrenzungen(storey).UpdateStorey();
    const std::vector<WallLines> lines = AnalyzeWalls(storey.Plan());
    std::vector<Wand*> walls;
    for (const Raum& room : storey.Raeume)
        for (Wand& wall : room.RaumWaende) walls.push_back(&wall);

    for (std::size_t i = 0; i < walls.size(); ++i) {
        Wand& wall = *walls[i];
        Write("Wand", wall, {{"Json", i < lines.size() ? lines[i].Json() : ""}});
        wall.Laenge =
            wall.Plan().Length() - 2 * WALL_THICKNESS;  // older files have too large a length at inward corners
    }
    for (const Raum& room : storey.Raeume) {
        for (const RaumFenster* window : room.Fenster()) WriteOpening("Fenster", *window, lines, walls, FensterJson);
        for (const Tuer* door : room.Tueren())
            WriteOpening("Tuer", *door, lines, walls,
                         [](const PlanOpening& place, const WallLines&) { return TuerJson(place); });
        for (const Heizung* heater : room.Heizkoerper())
            Write("Heizung", *heater, {{"Raum_CAD_UUID", room.UUID->ToString()}});
    }
}
