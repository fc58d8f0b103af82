#pragma once

#include "ui/controls/ScrollList.h"

// A reel that fills a part of a screen. Its first entry stands in the middle from the beginning, but nothing is
// selected until its owner or the user does so.
class ItemSelector : public Component {
public:
    static Ref<ItemSelector> Make(Ref<Rect> parent, PropertyList properties, const std::string& name, float fontSize);

    Event<std::shared_ptr<FieldProperty>> OnPropertyChanged;
    Event<int> OnIndexChanged;  // after the other

    void RefillPanel(PropertyList properties, float fontSize);  // selects the first entry in silence
    void SetIndex(int index);
    void SetProperty(const std::shared_ptr<FieldProperty>& property);
    void SetPropertyWithoutEvent(const std::shared_ptr<FieldProperty>& property);

    void Settle() { m_scrollList->Settle(); }  // for who takes the choice: the reel may still be turning
    int SelectedIndex() const { return m_selectedIndex; }
    std::shared_ptr<FieldProperty> SelectedProperty() const { return m_selectedProperty; }
    const PropertyList& Properties() const { return m_properties; }

    void OnCreate() override;
    void OnDeactivate() override;
    static void Describe(Kind& kind);

private:
    void FillPanel(PropertyList properties, float fontSize);
    bool Select(int index);  // false if that changes nothing
    void RaiseEvents();

    Ref<ScrollList> m_scrollList;
    PropertyList m_properties;
    std::shared_ptr<FieldProperty> m_selectedProperty;
    int m_selectedIndex = 0;
};
