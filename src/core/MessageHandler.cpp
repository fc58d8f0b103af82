#include "core/MessageHandler.h"

#include "core/Messages.h"

namespace {

std::vector<std::function<void()>>& OfHouse() {
    static std::vector<std::function<void()>> clears;
    return clears;
}

}

void MessageHandler::ClearWithHouse(std::function<void()> clear) { OfHouse().push_back(std::move(clear)); }

void MessageHandler::RemoveAllHandlers() {
    for (const auto& clear : OfHouse()) clear();
}

void MessageHandler::SetWarmwassererzeugungSolar(Sender sender, bool solar) {
    if (WarmwassererzeugungSolar.Empty()) return;
    Messages::ToUser->ShowStatus(solar ? "Warmwasser mit Solaranlage" : "Warmwasser ohne Solaranlage",
                                 StatusType::Info);
    WarmwassererzeugungSolar.Raise(sender, solar);
}
