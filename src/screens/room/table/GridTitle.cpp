// The table row of a storey or a group. While the node is open, the row has the column headers for the rows below;
// while the node is closed, it shows their number.
#include "screens/room/table/GridRow.h"
#include "ui/I18nText.h"

namespace {

struct Noun {
    I18n_String One, Several;
};
const std::map<BrimovaElementType, Noun> NOUNS = {
    {BrimovaElementType::Etage, {{"Raum", "Room"}, {"Räume", "Rooms"}}},
    {BrimovaElementType::Wand, {{"Wand", "Wall"}, {"Wände", "Walls"}}},
    {BrimovaElementType::Heizflaeche, {{"Heizfläche", "Heat emitter"}, {"Heizflächen", "Heat emitters"}}},
    {BrimovaElementType::Tuer, {{"Tür", "Door"}, {"Türen", "Doors"}}},
    {BrimovaElementType::Fenster, {{"Fenster", "Window"}, {"Fenster", "Windows"}}},
    {BrimovaElementType::Pumpe, {{"Pumpe", "Pump"}, {"Pumpen", "Pumps"}}},
    {BrimovaElementType::Verteiler, {{"Verteiler", "Manifold"}, {"Verteiler", "Manifolds"}}},
};

}

class GridTitle : public GridRow {
public:
    void Show(const TreeViewChild& node) override {
        const auto& [one, several] = NOUNS.at(HouseNodes::KindOf(node));
        Find("Grid")->Active = !node.IsClosed();
        Find("Title")->Active = node.IsClosed();
        Find<I18nText>("Title/Text")->i18n_text = Counted(node.Children().size(), one, several);
    }
};
REGISTER_COMPONENT(GridTitle)
