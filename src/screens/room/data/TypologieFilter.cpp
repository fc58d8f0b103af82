#include "screens/room/data/TypologieFilter.h"

#include <ranges>

#include "editor/RoomManager.h"
#include "screens/shared/Chooser.h"
#include "ui/controls/RadioPicker.h"

REGISTER_COMPONENT(TypologieFilter)

void TypologieFilter::Open(Listener& asker, Haus& house) {
    const auto filter = MakeChooser<TypologieFilter>("TypologieFilter");
    filter->Initialize(house.Current_Typologie());
    ShowChooser(*filter, {"Typologieauswahl", "Typology selection"})->OnOkButtonClicked.Add(&asker, [&house, filter] {
        RoomManager::Instance()->Do("SetTypologie", Undoable::Yes,
                                    [&] { house.SetCurrent_Typologie(filter->SelectedTypologie()); });
    });
}

void TypologieFilter::OnCreate() {
    m_typologie = Find<SelectionField>("Typologie");
    m_typ = Find<SelectionField>("Typ");
    m_baualter = Find<SelectionField>("Baualter");

    PropertyList regions = Entries(EnumNames::All<Brimova_Typologie>());
    regions.front()->i18n_text = {"Deutschland", "Germany"};
    m_typologie->SetList(std::move(regions));
    m_typ->SetList(Entries(EnumNames::All<Typologie_GebaeudeTyp>()));
    const auto chosen = [this] {
        ShowBaualter(m_typologie->SelectedProperty()->value.As<Brimova_Typologie>(),
                     m_typ->SelectedProperty()->value.As<Typologie_GebaeudeTyp>());
    };
    chosen();
    m_typologie->OnPropertyChanged.Add(this, chosen);
    m_typ->OnPropertyChanged.Add(this, chosen);
    m_baualter->OnPropertyChanged.Add(
        this, [this](const std::shared_ptr<FieldProperty>& age) { Select(*age->value.As<const Typologie_Data*>()); });
}

void TypologieFilter::Initialize(const Typologie_Data& selected) {
    m_typologie->SetValue(selected.Typologie);
    m_typ->SetValue(selected.Gebaeudetyp);
    ShowBaualter(selected.Typologie, selected.Gebaeudetyp);
    for (const auto& age : m_baualter->Properties())
        if (age->value.As<const Typologie_Data*>() == &selected) {
            m_baualter->SetPropertyWithoutEvent(age);
            return Select(selected);
        }
}

void TypologieFilter::ShowBaualter(Brimova_Typologie region, Typologie_GebaeudeTyp type) {
    PropertyList ages;
    for (const Typologie_Data& row : BrimovaDaten::GetTypologieArray(region, type) | std::views::reverse)
        ages.push_back(std::make_shared<FieldProperty>(&row, row.Altersklasse()));
    m_baualter->SetList(ages);
    Select(*ages.front()->value.As<const Typologie_Data*>());
}

void TypologieFilter::Select(const Typologie_Data& row) {
    m_selected = &row;
    Find<Text>("Bezeichnung")->Text = I18n_String(row.Bezeichnung, row.English).Text();
    Find<Text>("Kategorie")->Text = I18n_String("Kategorie: ", "Category: ").Text() + row.Kategorie;
    ShowRows();
}

void TypologieFilter::ShowRows() {
    const Typologie_Data& row = *m_selected;
    const struct {
        const char* list;
        const std::vector<std::string>&constructions, &uValues;
    } ELEMENTS[] = {{"DachRows", row.DachTypen, row.DachWerte},
                    {"OGRows", row.OGDeckeTypen, row.OGDeckeWerte},
                    {"AWRows", row.AussenwandTypen, row.AussenwandWerte},
                    {"IWRows", row.InnenwandTypen, row.InnenwandWerte},
                    {"KellerRows", row.KellerdeckeTypen, row.KellerdeckeWerte}};
    for (const auto& [list, constructions, uValues] : ELEMENTS) {
        const Ref<RadioPicker> picker = TryFind<RadioPicker>(list);
        if (!picker) continue;
        PropertyList rows;
        for (std::size_t i = 0; i < constructions.size(); ++i)
            rows.push_back(std::make_shared<FieldProperty>((i < uValues.size() ? uValues[i] + " W/(m²K): " : "") +
                                                           constructions[i]));
        picker->SetList(std::move(rows));
    }
}
