#pragma once

#include <typeindex>

#include "data/Record.h"
#include "ui/screens/NavigationController.h"

enum class Vorlagen { None, Only };

// Registry: which screen shows the properties of which type of record. Each screen registers itself in its .cpp file:
//
//     static const PropertyScreen<RoomDataViewController, Raum> ROOM;  // void Initialize(Raum& room)
//
// Screens for the presets of new windows, doors and heaters add Vorlagen::Only: HEATER_PRESET{Vorlagen::Only}.
class PropertyScreens {
public:
    // Replaces the screens on the stack by that of the record; leaves them if there is no screen for its type.
    static void Show(NavigationController& stack, Record& record);
    static bool IsVorlage(const Record& record);  // whether new windows, doors or heaters are copied from the record

protected:
    using Push = void (*)(NavigationController& stack, Record& record);

    static std::map<std::pair<std::type_index, Vorlagen>, Push>& All();
};

template <class Screen, class R>
class PropertyScreen : PropertyScreens {
public:
    explicit PropertyScreen(Vorlagen vorlagen = Vorlagen::None) {
        All()[{typeid(R), vorlagen}] = [](NavigationController& stack, Record& record) {
            stack.PushViewController<Screen>(false, static_cast<R&>(record));
        };
    }
};
