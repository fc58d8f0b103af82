#include "screens/room/PropertyScreens.h"

#include "model/Element.h"

std::map<std::pair<std::type_index, Vorlagen>, PropertyScreens::Push>& PropertyScreens::All() {
    static std::map<std::pair<std::type_index, Vorlagen>, Push> all;
    return all;
}

void PropertyScreens::Show(NavigationController& stack, Record& record) {
    if (stack.BlockNavigation()) return;
    const auto element = dynamic_cast<const Element*>(&record);
    const bool vorlage = element && !element->ErsteWand();
    const auto entry = All().find({typeid(record), vorlage ? Vorlagen::Only : Vorlagen::None});
    if (entry == All().end()) return;
    stack.ReturnToRoot();
    entry->second(stack, record);
}
