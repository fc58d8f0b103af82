#pragma once

#include "base/EnumClasses.h"
#include "engine/ui/Image.h"
#include "ui/I18nText.h"
#include "ui/controls/FieldLook.h"
#include "ui/controls/FieldProperty.h"
#include "ui/popups/PopUp.h"

// A field that shows the selected entry of a list; a tap opens a pop-up to choose another one.
class SelectionField : public Component {
public:
    Event<std::shared_ptr<FieldProperty>> OnPropertyChanged;
    Event<int> OnIndexChanged;  // raised after OnPropertyChanged

    I18n_String title;  // title of the pop-up
    PropertyPickerType PickerType = PropertyPickerType::RadioPicker;
    int MaxItemsForRadioPicker = 7;  // a longer list changes PickerType to ScrollPicker for good
    bool FiveRows = true;            // rows that the scroll picker shows: five or, if false, three

    // --- Selecting an entry, with events
    void SetIndex(int index);                                          // no event if `index` is selected already
    void SetProperty(const std::shared_ptr<FieldProperty>& property);  // always raises the events
    // --- Selecting an entry, without events
    void SetList(PropertyList properties);  // selects the first entry
    void SetPropertyWithoutEvent(const std::shared_ptr<FieldProperty>& property);
    void SetValue(const FieldValue& value);                      // selects the last entry with this value
    void ShowProperty(std::shared_ptr<FieldProperty> property);  // `property` need not be in the list

    std::function<PropertyList()> Offer;  // optional; makes a new list each time the pop-up opens

    const PropertyList& Properties() const { return m_buttonProperties; }
    int SelectedIndex() const { return m_selectedIndex; }
    std::shared_ptr<FieldProperty> SelectedProperty() const { return m_selectedProperty; }

    void ShowSelection();  // opens the pop-up
    void SetInteractable(bool interactable);
    void RefreshContent();  // call it after changing the text of the selected entry
    void ShowContent() { SetContentShown(true); }
    void HideContent() { SetContentShown(false); }

    void OnCreate() override;
    void OnRectChange() override { PlaceSymbol(); }
    static void Describe(Kind& kind);

private:
    void WriteDe(std::string de) { title.de = std::move(de); }
    void WriteEn(std::string en) { title.en = std::move(en); }
    bool Choose(int index);
    void RaiseEvents();
    void ShowRadioPicker();
    void ShowScrollPicker();
    template <class Picker>
    Ref<PopUp> Open(const Ref<Picker>& picker, PopUpStyle style);
    void SetContentShown(bool shown);
    void ShowSymbol();
    void PlaceSymbol();

    Ref<I18nText> m_txtValue;
    Ref<Image> m_symbol;
    FieldLook m_look;
    PropertyList m_buttonProperties;
    std::shared_ptr<FieldProperty> m_selectedProperty;
    int m_selectedIndex = -1;
    bool m_interactable = true;
    bool m_contentShown = true;
};
