#include "screens/room/FilterPanel.h"

#include "editor/RoomManager.h"
#include "ui/controls/ToggleDropdown.h"

REGISTER_COMPONENT(FilterPanel)

// The filters, in the order of the panel's rows.
constexpr Filter FILTERS[] = {Filter::Waende,  Filter::Transparenz, Filter::Decken,    Filter::Tueren,
                              Filter::Fenster, Filter::Heizungen,   Filter::Leitungen, Filter::Beschriftung};

void FilterPanel::OnCreate() {
    const Ref<RoomManager> editor = RoomManager::Instance();
    const auto& toggles = Below<ToggleDropdown>()->ToggleButtons();
    for (std::size_t row = 0; row < std::size(FILTERS); ++row)
        toggles.at(row)->OnChange.Add(this, [editor, filter = FILTERS[row]](bool on) { editor->Show(filter, on); });
    editor->OnChange.Add(this, &FilterPanel::UpdateFromEditor);
    UpdateFromEditor();
}

void FilterPanel::UpdateFromEditor() {
    const auto& toggles = Below<ToggleDropdown>()->ToggleButtons();
    for (std::size_t row = 0; row < std::size(FILTERS); ++row)
        toggles[row]->SetSilently(RoomManager::Instance()->Shows(FILTERS[row]));
}
