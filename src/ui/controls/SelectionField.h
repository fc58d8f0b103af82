#pragma once

#include "base/EnumClasses.h"
#include "engine/ui/Image.h"
#include "ui/I18nText.h"
#include "ui/controls/FieldLook.h"
#include "ui/controls/FieldProperty.h"
#include "ui/popups/PopUp.h"

// Shows the chosen entry of a list; a tap opens a pop-up to choose another one. Screens load values in silence, and
// listen to what the user does.
class SelectionField : public Component {
public:
    Event<std::shared_ptr<FieldProperty>> OnPropertyChanged;
    Event<int> OnIndexChanged;  // after the other

    I18n_String title;  // of the pop-up
    PropertyPickerType PickerType = PropertyPickerType::RadioPicker;
    int MaxItemsForRadioPicker = 7;  // with more entries it becomes a scroll picker for good
    bool FiveRows = true;            // of the scroll picker, instead of three

    // With events
    void SetIndex(int index);                                          // nothing if it is chosen already
    void SetProperty(const std::shared_ptr<FieldProperty>& property);  // events even then
    // Without
    void SetList(PropertyList properties);  // chooses the first entry
    void SetPropertyWithoutEvent(const std::shared_ptr<FieldProperty>& property);
    void SetValue(const FieldValue& value);                      // the last entry that has it
    void ShowProperty(std::shared_ptr<FieldProperty> property);  // also one that is not in the list

    std::function<PropertyList()> Offer;  // the entries, where they may differ each time the picker opens

    const PropertyList& Properties() const { return m_buttonProperties; }
    int SelectedIndex() const { return m_selectedIndex; }
    std::shared_ptr<FieldProperty> SelectedProperty() const { return m_selectedProperty; }

    void ShowSelection();  // opens the pop-up
    void SetInteractable(bool interactable);
    void RefreshContent();  // after the text of the chosen entry has changed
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
