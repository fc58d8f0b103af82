#include "ui/DeviceInfo.h"

#include "base/Numbers.h"
#include "core/Messages.h"
#include "engine/device/Machine.h"
#include "engine/device/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

namespace {

std::string ForUser(float value) { return Numbers::WithSystemSeparator(Numbers::Stored(value)); }

}

Routine DeviceInfo::CollectInfo() {
    const LoadingScreen loading({"Sammle Geräteinformationen", "Collecting device information"});
    co_await EndOfFrame{};  // lets the loading screen appear first

    std::string text;
    for (const auto& [label, value] : Facts()) text += label.Text() + ": " + value + "\n";
    Get<Text>()->Text = text + "Scale: " + ForUser(Above<Canvas>() ? *Above<Canvas>()->Scale : 1);
}

std::vector<std::pair<I18n_String, std::string>> DeviceInfo::Facts() {
    const Machine& machine = Machine::This();
    const glm::ivec2 size = Screen::Size();
    return {
        {{"Modell", "Model"}, machine.Model},
        {"Name", machine.Name},
        {{"Typ", "Type"}, machine.Kind == Machine::Type::Handheld ? "Handheld" : "Desktop"},
        {"ID", machine.Identifier},
        {"OS", machine.System},
        {"CPU", machine.Processor},
        {{"CPU-Anzahl", "CPU cores"}, std::to_string(machine.Cores)},
        {{"Speicher", "Memory"}, std::to_string(machine.Memory) + " MB"},
        {{"Auflösung", "Resolution"}, std::to_string(size.x) + "x" + std::to_string(size.y)},
        {"DPI", ForUser(Screen::Dpi())},
    };
}

void DeviceInfo::Describe(Kind& kind) { kind.Requires<Text>(); }

REGISTER_COMPONENT(DeviceInfo)
