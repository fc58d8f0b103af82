#include "screens/room/PropertyScreens.h"

#include "model/Element.h"

std::map<std::pair<std::type_index, Vorlagen>, PropertyScreens::Push>& PropertyScreens::All() {
    static std::map<std::pair<std::type_index, Vorlagen>, Push> all;
    return all;
}

bool PropertyScreens::IsVorlage(const Record& record) {
    const auto element = dynamic_cast<const Element*>(&record);
    return element && !element->ErsteWand();
}

void PropertyScreens::Show(NavigationController& stack, Record& record) {
    if (stack.BlockNavigation()) return;
    const auto entry = All().find({typeid(record), IsVorlage(record) ? Vorlagen::Only : Vorlagen::None});
    if (entry == All().end()) return;
    stack.ReturnToRoot();
    entry->second(stack, record);
}
