#pragma once

#include "ui/controls/ScrollList.h"

// A wheel picker as part of a page. At first the first entry is in the middle, but SelectedProperty is null until the
// owner or the user selects an entry.
class ItemSelector : public Component {
public:
    static Ref<ItemSelector> Make(Ref<Rect> parent, PropertyList properties, const std::string& name, float fontSize);

    Event<std::shared_ptr<FieldProperty>> OnPropertyChanged;
    Event<int> OnIndexChanged;  // raised after OnPropertyChanged

    void RefillPanel(PropertyList properties, float fontSize);  // selects the first entry without raising events
    void SetIndex(int index);
    void SetProperty(const std::shared_ptr<FieldProperty>& property);
    void SetPropertyWithoutEvent(const std::shared_ptr<FieldProperty>& property);

    void RaiseEvents();  // for the selected entry, as if it had just been selected

    void Settle() { m_scrollList->Settle(); }  // stops a turning wheel; call it before reading the selection
    int SelectedIndex() const { return m_selectedIndex; }
    std::shared_ptr<FieldProperty> SelectedProperty() const { return m_selectedProperty; }
    const PropertyList& Properties() const { return m_properties; }

    void OnCreate() override;
    void OnDeactivate() override;
    static void Describe(Kind& kind);

private:
    void FillPanel(PropertyList properties, float fontSize);
    bool Select(int index);  // returns false if nothing changes

    Ref<ScrollList> m_scrollList;
    PropertyList m_properties;
    std::shared_ptr<FieldProperty> m_selectedProperty;
    int m_selectedIndex = 0;
};
