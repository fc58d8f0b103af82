#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/controls/BoolSelectionField.h"
#include "ui/controls/ControllerButton.h"
#include "ui/controls/ItemSelector.h"
#include "ui/controls/MultiPicker.h"
#include "ui/controls/RadioPicker.h"
#include "ui/controls/SelectionField.h"

// Fills the fields and pickers of tests/gallery/fields.xml with entries.
class FieldsGallery : public Component {
public:
    void OnStart() override {
        const PropertyList sizes = List({"Sehr klein", "Klein", "Normal", "Groß", "Sehr groß"});
        Fill("Few", sizes, 2);
        PropertyList lengths;
        for (int length = 400; length <= 3000; length += 100)
            lengths.push_back(std::make_shared<FieldProperty>(length, std::to_string(length) + " mm"));
        Fill("Many", lengths, 8);
        const auto radiator = Load<Sprite>("Icons/Navbar_Brimova");
        Fill(
            "Picture",
            {std::make_shared<FieldProperty>("Platte", radiator), std::make_shared<FieldProperty>("Glieder", radiator)},
            0);
        Fill("Long", List({"Zweischeiben-Wärmeschutzverglasung im Holzrahmen (ab 1995)", "Einfachverglasung"}), 0);
        Find<BoolSelectionField>("On")->SetValue(true);
        Fill("Fixed", List({"Wohnraum (beheizt)"}), 0);

        const auto choices = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/RadioPicker"), Scene::Find("Choices"));
        choices->Get<RadioPicker>()->SetList(sizes);
        ItemSelector::Make(Scene::Find("WheelPicker")->Get<Rect>(), sizes, "Selector", 18);
        const auto boxes = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/MultiPicker"), Scene::Find("Boxes"));
        boxes->Get<MultiPicker>()->MinSelectedButtons = 1;
        const PropertyList circuits = List({"Heizkreis 1", "Heizkreis 2", "Heizkreis 3", "Heizkreis 4", "Heizkreis 5",
                                            "Heizkreis 6", "Heizkreis 7", "Heizkreis 8"});
        boxes->Get<MultiPicker>()->SetList(circuits);
        boxes->Get<MultiPicker>()->SelectProperties({circuits[1]});

        const Ref<Object> notes = Scene::Find("Notes");
        ControllerButton::Make(notes, "1", Load<Sprite>("Icons/note"), 1)->SetText("Fenster undicht");
        ControllerButton::Make(notes, "2", nullptr, 2)->SetText("Heizkörper tropft");
    }

    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    static PropertyList List(const std::vector<std::string>& texts) {
        PropertyList list;
        for (const std::string& text : texts) list.push_back(std::make_shared<FieldProperty>(I18n_String(text)));
        return list;
    }
    void Fill(const char* name, const PropertyList& list, int chosen) {
        const Ref<SelectionField> field = Find<SelectionField>(name);
        field->SetList(list);
        field->SetIndex(chosen);
    }
};
REGISTER_COMPONENT(FieldsGallery)
