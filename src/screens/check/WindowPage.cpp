#include "screens/check/WindowPage.h"

#include "base/Numbers.h"
#include "core/Logger.h"
#include "energy/Fensterflaeche.h"
#include "engine/resources/Load.h"
#include "engine/resources/Palette.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"
#include "screens/check/EnergyCheck.h"
#include "screens/check/WindowDialog.h"
#include "ui/Field.h"
#include "ui/I18nText.h"
#include "ui/controls/CustomInput.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(GlazingRows)
REGISTER_COMPONENT(WindowPage)

namespace {

const I18n_String WRONG("Fehlerhafte Eingabe", "Invalid entry");

void Refuse(const I18n_String& title, const I18n_String& reason) {
    PopUpManager::ShowMessageBox(reason, title, PopUpStyle::OK, MessageType::Error);
}

}

// --- Windows of one glazing

void GlazingRows::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("glazing", &GlazingRows::Glazing);
}

void GlazingRows::OnCreate() {
    m_check = Above<EnergyCheck>();
    Find<Toggle>("Head/Check")->OnChange.Add(this, &GlazingRows::Tick);
    Find<CustomInput>("Rows/Area")->OnValueChanged.Add(this, &GlazingRows::AreaEntered);
    Find<Button>("Rows/Single")->OnClick.Add(this, [this] { OpenDialog(Lines()); });
}

HouseSide GlazingRows::Side() const { return Above<WindowPage>()->Side(); }

std::vector<WindowLine> GlazingRows::Lines() const {
    std::vector<WindowLine> lines;
    for (const Fensterflaeche* window : m_check->House().Wall(Side()).Windows(Glazing)) lines.push_back(window->Line());
    return lines;
}

bool GlazingRows::SetLines(const std::vector<WindowLine>& lines) {
    bool fits = true;
    Field::Try([&] { fits = m_check->House().SetWindows(Side(), Glazing, lines); });
    Show();
    return fits;
}

void GlazingRows::Show() {
    const std::vector<WindowLine> lines = Lines();
    const bool any = !lines.empty();
    Find<Toggle>("Head/Check")->SetSilently(any);
    Find<Image>("Head")->Color = any ? Palette<"section"> : Palette<"off">;
    Find("Rows")->Active = any;
    Find<CustomInput>("Rows/Area")->SetValue(AreaOf(lines));
}

void GlazingRows::Tick(bool ticked) {
    if (!SetLines(ticked ? std::vector<WindowLine>(1) : std::vector<WindowLine>()))
        Refuse({"Hinzufügen nicht möglich", "Cannot add a window"},
               {"Es steht nicht ausreichend Wandfläche für ein neues Fenster zur Verfügung!",
                "There is not enough wall area for a new window!"});
}

void GlazingRows::AreaEntered(double area) {
    if (Lines().size() < 2) return SetArea(area);
    Show();
    Ask(
        *this,
        {"Die einzeln erfassten Fenstermaße dieser Wand und dieses Typs gehen verloren. Wollen Sie die Fensterfläche "
         "wirklich überschreiben?",
         "The windows entered one by one for this wall and this type will be lost. Do you really want to overwrite the "
         "window area?"},
        {"Fensterfläche überschreiben?", "Overwrite window area?"}, [this, area] { SetArea(area); },
        PopUpStyle::Delete);
}

void GlazingRows::SetArea(double area) {
    const double room = m_check->House().Free(Side()) + AreaOf(Lines());
    if (SetLines({{.Laenge = area}})) return;
    const std::string excess = Numbers::DoubleToString(area - room, "0.## m²");
    Refuse(WRONG, {"Die Fensterfläche ist um " + excess + " größer als die maximal zur Verfügung stehende Wandfläche!",
                   "The window area exceeds the available wall area by " + excess + "!"});
}

void GlazingRows::OpenDialog(const std::vector<WindowLine>& lines) {
    const auto dialog =
        Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/AdvancedWindowSettings"))->Get<WindowDialog>();
    dialog->Show(m_check->House(), Side(), lines);
    const Ref<PopUp> popUp =
        PopUpManager::ShowCustomPanel(dialog->Get<Rect>(), Find<I18nText>("Head/Title")->i18n_text);
    dialog->OnHeightChanged.Add(&*popUp, &PopUp::SetHeight);
    popUp->OnOkButtonClicked.Add(this, [this, dialog] {
        const std::vector<WindowLine> entered = dialog->Lines();
        if (SetLines(entered)) return;
        OpenDialog(entered);  // lets the user correct the lines
        Refuse(WRONG, {"Die Fensterfläche ist größer als die zur Verfügung stehende Wandfläche!",
                       "The window area exceeds the available wall area!"});
    });
}

// --- From side to side

void WindowPage::OnCreate() {
    m_check = Above<EnergyCheck>();
    Find<Button>("Side/ButtonPrevious")->OnClick.Add(this, [this] { Walk(-1); });
    Find<Button>("Side/ButtonNext")->OnClick.Add(this, [this] { Walk(1); });
}

HouseSide WindowPage::Side() const { return {m_check->Side, IsForRoof()}; }

void WindowPage::Walk(int step) {
    const Energiehaus& house = m_check->House();
    const std::string sides =
        IsForRoof() ? house.Plan().Slopes(house.DachForm) : std::string("ABCDEFGH", house.Plan().Walls().size());
    if (sides.empty()) return;  // a flat roof has no slopes
    m_check->Side = sides[(sides.find(m_check->Side) + sides.size() + std::size_t(step)) % sides.size()];
}

void WindowPage::Show() {
    const Energiehaus& house = m_check->House();
    const HouseSide side = Side();
    const bool blocked = house.IsBlocked(side);
    const double wall = blocked ? 0 : house.WallArea(side), windows = house.WindowArea(side);

    Find<I18nText>("Side/Title")->i18n_text =
        I18n_String(std::string("Seite ") + side.Letter, std::string("Side ") + side.Letter);
    for (const Ref<GlazingRows>& rows : AllBelow<GlazingRows>()) rows->Show();
    Find("Gap")->Active = !Find("FensterPanelWS/Rows")->Active;  // open rows end with a gap of their own
    Find<CustomInput>("WindowArea")->SetValue(windows);
    Find<Text>("WindowArea/Value")->Color =
        windows > wall + Energiehaus::ROUNDING ? Palette<"too-much"> : Palette<"ink-soft">;
    Find<CustomInput>("WallArea")->SetValue(wall);

    if (std::exchange(m_shown, side.Letter) == side.Letter || !blocked) return;
    const I18n_String reason(
        "An diese Wandfläche grenzt ein Anbau, daher ist eine Eingabe der Fensterfläche nicht möglich!",
        "Another building adjoins this wall, so it cannot have windows!");
    Refuse({"Nebengebäudesituation", "Adjoining buildings"}, reason);
    Logger::LogUI(reason.Text(), StatusType::Warning);
}
