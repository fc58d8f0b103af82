#pragma once

#include <typeindex>

#include "data/Record.h"
#include "ui/screens/NavigationController.h"

// Which screen shows the properties of a record. The screens of room capture enter themselves, in their .cpp:
//
//     static const PropertyScreen<RoomDataViewController, Raum> ROOM;  // void Initialize(Raum& room)
//
// Those for the templates of new windows, doors and heaters say so: HEATER_TEMPLATE{Vorlagen::Only}.
enum class Vorlagen { None, Only };

class PropertyScreens {
public:
    // In place of those on the stack; none for kinds of records that have no screen.
    static void Show(NavigationController& stack, Record& record);
    static bool IsVorlage(const Record& record);  // the template of new windows, doors or heaters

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
