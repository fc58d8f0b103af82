// Each change that the user makes in room capture is one undo step. Undoing it leaves the file as it was before.

#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "model/heating/Heizkreispumpe.h"
#include "screens/heating/PumpenFilter.h"
#include "screens/room/PropertyScreenApp.h"
#include "screens/room/data/TypologieFilter.h"
#include "ui/controls/CounterPanel.h"

namespace {

class Steps : public PropertyScreenApp {
protected:
    // The content of all tables, except time stamps.
    static std::string File() {
        auto& database = DbManager::Connection();
        std::string text;
        for (const DataRow& table : database.Execute("SELECT name FROM sqlite_master WHERE type = 'table' AND "
                                                     "name NOT LIKE 'sqlite_%' ORDER BY name"))
            for (const DataRow& row : database.Execute("SELECT * FROM " + TextOf(table["name"]) + " ORDER BY ID")) {
                text += TextOf(table["name"]);
                for (const auto& [column, value] : row)
                    if (!column.starts_with("Stamp") && value.index() > 0) text += " " + column + "=" + TextOf(value);
                text += "\n";
            }
        return text;
    }
    // The lines of the second text that differ from the first.
    static std::string Difference(const std::string& before, const std::string& after) {
        std::istringstream was(before), is(after);
        std::string difference, old, now;
        while (int(bool(std::getline(was, old))) + int(bool(std::getline(is, now))) > 0)
            if (std::exchange(old, "") != now) difference += now + "\n";
        return difference;
    }
    static bool HasStep() { return Editor()->Steps.HasUndoAktion(Editor()->Storey); }

    // A value that the user could enter in place of the present one.
    static std::string AnotherFor(const ::Field& field) {
        const NamedValue& value = *field.Value();
        std::vector<std::string> offered = value.Owner().Offers(value);
        if (offered.empty())
            for (const FieldItem& item : field.Items) offered.push_back(item.Value);
        if (offered.empty()) offered = value.Members();
        const std::string text = value.Text();
        if (text == "true" || text == "false") offered = {"true", "false"};
        for (const std::string& other : offered)
            if (other != text) return other;
        if (field.Below<InputField>()) return text + "x";
        const bool isNumber = field.Below<CustomInput>() || field.Below<CounterPanel>();
        return isNumber && offered.empty() ? ToName(FromName<double>(text) + 1) : text;
    }

    void Change(const std::string& what, const std::function<void()>& change, bool stays = true) {
        const std::string before = File();
        change();
        while (Answer(true) != "") {
        }
        if (File() == before) return;
        ++Changed;
        Editor()->Undo();
        m_app.Step();
        EXPECT_EQ(Difference(before, File()), "") << what;
        if (!stays) return;
        change();
        while (Answer(true) != "") {
        }
    }

    int Changed = 0;
};

}

TEST_F(Steps, UndoEachValueThatCanBeChanged) {
    RaumFenster::Create(WallOf(WandAusrichtung::unten), 1);
    Tuer::Create(WallOf(WandAusrichtung::links), -1.5_d);
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = true;
    const auto floorHeating = Heizung::Create(WallOf(WandAusrichtung::rechts), -1.5_d);
    Heizung::FUSSBODEN_VORLAGE_ACTIVE = false;
    floorHeating->Heizkreis->CreateVerteiler();  // another one to choose
    Room->Nutzungsart = RaumNutzungsArt::benutzerdefiniert;
    Haus& house = House();
    Capture().Select(*Room);
    Editor()->Steps.ClearStack();
    const std::string first = File();

    // First each value alone, as a change can take others away: a boiler that becomes district heating has no maker.
    for (const bool stays : {false, true})
        for (const Ref<Record>& record :
             {Ref<Record>(house), Ref<Record>(house.Waermeerzeuger()), Ref<Record>(house.Heizkreise[0]),
              Ref<Record>(*house.Heizkreise[0].Pumpe()), Ref<Record>(house.Heizkreise[1].Verteiler.front()),
              Ref<Record>(*Room), Ref<Record>(*Room->Fenster()[0]), Ref<Record>(*Room->Tueren()[0]),
              Ref<Record>(WallOf(WandAusrichtung::links)), Ref<Record>(*floorHeating), Ref<Record>(*Heater),
              Ref<Record>(house.FensterVorlage()), Ref<Record>(house.TuerVorlage()),
              Ref<Record>(Heizung::Vorlage(house, false))}) {
            if (!record) continue;
            const Ref<ViewController> screen = Show(*record);
            for (const auto& field : screen->AllBelow<::Field>()) {
                const NamedValue* const value = field->Value();
                if (!value || !value->CanEnter() || value->Owner().FieldModeOf(*value) != FieldMode::Editable) continue;
                const std::string other = AnotherFor(*field);
                const auto enter = [&] {
                    field->Enter(other);
                    m_app.Step();
                };
                Change(screen->Title.de + ", " + field->ValueName + " = " + other, enter, stays);
            }
        }
    EXPECT_GT(Changed, 150);
    while (HasStep()) Editor()->Undo();
    EXPECT_EQ(Difference(first, File()), "");
}

TEST_F(Steps, UndoChoicesInLists) {
    Heizkreis::Create(House());
    const auto choose = [&](const char* button, const std::function<void()>& act) {
        return [this, button, act] {
            m_app.Tap(button);
            m_app.Step(20);
            act();
            m_app.Tap("OK");
            m_app.Step(20);
        };
    };
    const auto remove = [&] {
        m_app.Tap("DeleteButton/Button Layer");
        m_app.Step(20);
    };
    Capture().Roomlist->OpenRoomlistContainer();
    m_app.Step(60);
    Capture().Select(*Room);
    Editor()->Steps.ClearStack();
    const std::string first = File();

    Show(House());
    Change("the typical building",
           choose("ButtonTypologie", [] { Scene::Get<TypologieFilter>()->Find<SelectionField>("Typ")->SetIndex(2); }));
    Show(*House().Heizkreise[0].Pumpe());
    Change("the pump", choose("ButtonKatalog", [this] {
               const auto filter = Scene::Get<PumpenFilter>();
               filter->Find<SelectionField>("Hersteller")->SetIndex(4);
               m_app.Step(2);
               filter->AllBelow<PumpenFilterRow>()[2]->Get<Toggle>()->On = true;
           }));
    Change("a pump that goes", [&] {
        Capture().Select(*House().Heizkreise[0].Pumpe());
        remove();
    });
    Change("a circuit that goes", [&] {
        Capture().Select(House().Heizkreise[0]);
        remove();
    });
    EXPECT_EQ(Changed, 4);
    while (HasStep()) Editor()->Undo();
    EXPECT_EQ(Difference(first, File()), "");
}

TEST_F(Steps, UndoTheNewestChangeOfAllStoreysInTheTable) {
    KopiereRaumHelper(*Editor());
    for (int stop = 0; stop < 2; ++stop) {
        Capture().Roomlist->OpenRoomlistContainer();
        m_app.Step(60);
    }
    Raum& below = House().getGeschoss(1)->Raeume.front();
    Raum& above = House().getGeschoss(2)->Raeume.front();
    const std::string first = File();
    for (Raum* room : {&below, &above}) {
        room->Raumhoehe = 3;
        m_app.Step();
    }
    Editor()->Undo();
    EXPECT_NE(above.Raumhoehe, 3);
    Editor()->Undo();
    EXPECT_EQ(Difference(first, File()), "") << "the copied rooms too";
}
