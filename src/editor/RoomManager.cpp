#include "editor/RoomManager.h"

#include "core/Logger.h"
#include "model/Raum.h"
#include "plan/Refusal.h"

REGISTER_COMPONENT(RoomManager)

void RoomManager::Show(Filter filter, bool shown) {
    const unsigned bit = 1u << int(filter), filters = shown ? m_filters | bit : m_filters & ~bit;
    if (std::exchange(m_filters, filters) != filters) Changed();
}

bool RoomManager::Do(const char* name, Undoable undoable, const std::function<void()>& operation) {
    try {
        Transaction transaction;
        operation();
        Changes changes = transaction.Commit();
        if (undoable == Undoable::Yes && !changes.Empty()) Steps.AddAktion(std::move(changes), Storey);
        return true;
    } catch (const Refusal& refusal) {
        Screen->ShowInfoText(refusal.Text, refusal.Kind, refusal.Seconds);
    } catch (const std::exception& error) {
        Logger::LogUI(std::string("Fehler in ") + name + ": " + error.what(), StatusType::Error);
    }
    return false;
}

void RoomManager::Undo() {
    const Changes step = Steps.Take(Storey);
    if (!step.Empty()) Do("Undo", Undoable::No, [&] { step.TakeBack(); });
}
