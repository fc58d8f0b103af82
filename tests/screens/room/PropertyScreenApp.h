#pragma once

#include "model/heating/HeizkreisRaum.h"
#include "model/heating/Heizung.h"
#include "screens/room/RoomCaptureApp.h"
#include "ui/Field.h"
#include "ui/controls/CustomInput.h"
#include "ui/controls/SelectionField.h"
#include "ui/popups/PopUpManager.h"

// Fixture for the property screens in the drawer beside the plan. The house has one room of 4 x 3 m with a heater.
class PropertyScreenApp : public RoomCaptureApp {
protected:
    void SetUp() override {
        OpenRooms();
        Room = &Draw(1, {0, 4, 0, 3});
        Heater = Heizung::Create(WallOf(WandAusrichtung::oben), 2).get();
        Editor()->Mode = SceneMode::Raum2D;
    }
    Wand& WallOf(WandAusrichtung side) const {
        for (Wand& wall : Room->RaumWaende)
            if (wall.Ausrichtung == side) return wall;
        throw std::logic_error("the room has no such wall");
    }

    Ref<ViewController> Show(Record& record) {
        Capture().Select(record);
        m_app.Step(12);
        const Ref<ViewController> screen = Capture().Properties->Screens->CurrentViewController();
        SearchFieldsIn(screen);
        return screen;
    }
    void SearchFieldsIn(const Ref<Component>& screen) { m_screen = screen; }  // sets where Field() searches
    // The control that shows this value or, if there is none, has this name.
    template <class Control>
    Ref<Control> Field(const std::string& of) const {
        for (const auto& field : m_screen->AllBelow<::Field>())
            if (field->ValueName == of) return field->Below<Control>();
        return m_screen->Find<Control>(of);
    }
    void Type(const char* field, double value) {
        Field<CustomInput>(field)->OpenInput();
        Field<CustomInput>(field)->ChangeValue(value);
        m_app.Step();
    }
    std::string Shown(const char* field) const {
        return Field<SelectionField>(field)->SelectedProperty()->i18n_text.de;
    }
    // The texts that a picker offers, each with "|" behind it.
    std::string Offered(const char* field) {
        Field<SelectionField>(field)->ShowSelection();
        if (const auto popUp = PopUpManager::ActivePopUp()) popUp->ForceDelete();
        std::string texts;
        for (const auto& entry : Field<SelectionField>(field)->Properties()) texts += entry->i18n_text.de + "|";
        return texts;
    }
    void Choose(const char* field, const std::string& text) {
        Offered(field);
        for (const auto& entry : Field<SelectionField>(field)->Properties())
            if (entry->i18n_text.de == text) {
                Field<SelectionField>(field)->SetProperty(entry);
                return m_app.Step();
            }
        ADD_FAILURE() << text << " is not on offer";
    }
    // Answers the open question and returns its text. Empty if no question is open.
    std::string Answer(bool yes) {
        const auto popUp = PopUpManager::ActivePopUp();
        if (!popUp) return "";
        const std::string text = popUp->Find<Text>("TextPanel/Text")->Text;
        yes ? popUp->OkClicked() : popUp->CancelClicked();
        m_app.Step();
        return text;
    }

    Raum* Room = nullptr;
    Heizung* Heater = nullptr;

private:
    Ref<Component> m_screen;
};
