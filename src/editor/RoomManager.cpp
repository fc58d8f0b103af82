#include "editor/RoomManager.h"

#include "core/Logger.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "editor/Deletion.h"
#include "model/PutRight.h"
#include "model/Raum.h"
#include "plan/Refusal.h"

REGISTER_COMPONENT(RoomManager)

void RoomManager::ResetVars() {
    Steps.ClearStack();
    Choose(nullptr);
    Storey = 1;
    Mode = SceneMode::RaumGrundriss;
    Tool = KonstruktionsModi::Bauen;
    AssetModus = Brimova_Bauteil::Heizung;
    WholeHouse = true;
    m_filters = ALL_BUT_CEILINGS;
    Changed();
}

Haus& RoomManager::House() const { return *DataManager::Current_Haus; }
Geschoss& RoomManager::CurrentStorey() const { return *House().getGeschoss(Storey); }

Decimal RoomManager::Grid() const { return House().Owner->BauflaechenGroesse == 1 ? 1 : 2; }

RoomHighlight RoomManager::HighlightOf(const Raum& room) const {
    if (std::ranges::any_of(m_marked, [&](const auto& marked) { return marked == &room; })) return m_mark;
    return *Room == &room ? RoomHighlight::Chosen : RoomHighlight::Plain;
}

void RoomManager::Mark(std::vector<Ref<Raum>> rooms, RoomHighlight look) {
    if (rooms.empty() && m_marked.empty()) return;
    m_marked = std::move(rooms);
    m_mark = look;
    Changed();
}

void RoomManager::Choose(Raum* room) {
    Element = nullptr;
    Room = room;
}

void RoomManager::SelectRaum(Raum& room) {
    Choose(&room);
    Screen->Select(room);
}

void RoomManager::ChooseRemainingRoom(bool opens) {
    if (*Room) return;
    const auto& rooms = CurrentStorey().Raeume;
    if (rooms.empty()) {
        Choose(nullptr);
        Mode = SceneMode::RaumGrundriss;
        Tool = KonstruktionsModi::Bauen;
    } else if (opens) {
        SelectRaum(rooms.front());
    } else {
        Choose(&rooms.front());
        Screen->SelectInTree(rooms.front());
    }
}

void RoomManager::Show(Filter filter, bool shown) {
    const unsigned bit = 1u << int(filter), filters = shown ? m_filters | bit : m_filters & ~bit;
    if (std::exchange(m_filters, filters) != filters) Changed();
}

bool RoomManager::Do(const char* name, Undoable undoable, const std::function<void()>& operation) {
    const Lock::Holder doing = m_doing.Hold();
    try {
        Transaction transaction;
        operation();
        Changes changes = transaction.Commit();
        if (undoable == Undoable::Yes) AddStep(std::move(changes));
        return true;
    } catch (const Refusal& refusal) {
        ShowInfo(refusal.Text, refusal.Kind, refusal.Seconds);
    } catch (const std::exception& error) {
        Logger::LogUI(std::string("Fehler in ") + name + ": " + error.what(), StatusType::Error);
        ShowInfo(SqliteException::NotStored(error), StatusType::Error, 5);
    }
    return false;
}

// A step belongs to the current storey, unless it was made in the table, which also changes other storeys.
void RoomManager::AddStep(Changes done) {
    if (!done.HasEffect()) return;
    const std::vector<Geschoss*> storeys = done.AffectedRecords<Geschoss>();
    const bool isElsewhere =
        Screen->ShowsAllStoreys() && !storeys.empty() && !std::ranges::count(storeys, &CurrentStorey());
    Steps.AddAktion({isElsewhere ? *storeys.front()->SortNum : *Storey, std::move(done)});
}

void RoomManager::Undo() {
    const Aktion* const step = Steps.Newest(StoreyOfUndo());
    if (!step) return;
    if (const Aktion* const first = Steps.FindBlockingStep(*step)) {
        const std::string there = Geschoss::Kuerzel(first->Storey);
        return ShowInfo({"Zuerst auf der Etage " + there + " zurücknehmen: Dort wurde damit weitergearbeitet",
                         "Undo on floor " + there + " first: it has been used there since"},
                        StatusType::Warning, 4);
    }
    const UndoSummary what(step->Done);
    Changes putRight;
    const auto takeBack = [&] {
        const Geschoss& storey = House().AddFloorBrimova(step->Storey);  // an empty storey may have been deleted
        const bool hadRooms = !storey.Raeume.empty();
        step->PutRight.Revert();
        step->Done.Revert();
        Transaction putting;
        PutRight(House());  // changes on other storeys may not match the restored records
        putRight = putting.Commit();
        if (hadRooms && storey.Raeume.empty())
            if (const auto refusal = MustKeepRooms(House(), step->Storey)) throw *refusal;
    };
    if (!Do("Undo", Undoable::No, takeBack)) return;
    Steps.Remove(*step);
    if (Aktion* const next = Steps.Newest({})) next->PutRight.Add(putRight);
    ChooseRemainingRoom(Screen->ShowsProperties());
    ShowInfo(what.Text());  // replaces any message shown during the undo
}
