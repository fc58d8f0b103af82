#include "screens/room/ToolboxViewController.h"

#include "engine/ui/Toggle.h"
#include "ui/I18nText.h"

template <class Value>
struct ToolboxViewController::Tool {
    const char* Toggle;
    I18n_String Title;  // title of the panel while this tool is selected
    Value Means;
};

void ToolboxViewController::Initialize() {
    VisibleItems = Items::LeftButton | Items::Title;
    LeftImage = "next";
    Title = "Toolbox";
    using enum RaumNutzungsArt;
    Offer<RaumNutzungsArt>(
        "RaumtypPanel", {"Raumtyp: -", "Room type: -"},
        {{"WohnSchlaf", {"Raumtyp: Wohn-/Schlafzimmer", "Room type: living room/bedroom"}, Wohnraum},
         {"Kueche", {"Raumtyp: Küche", "Room type: kitchen"}, Kueche},
         {"Bad", {"Raumtyp: Bad/Dusche/Umkleideraum", "Room type: bathroom/changing room"}, Bad_Dusche_Umkleide},
         {"WC", {"Raumtyp: WC-Raum", "Room type: rest room"}, WC},
         {"BeheizterNR", {"Raumtyp: Beheizter Nebenraum", "Room type: heated ancillary room"}, beheizter_Nebenraum},
         {"UnbeheizterNR",
          {"Raumtyp: Unbeheizter Nebenraum", "Room type: unheated ancillary room"},
          unbeheizter_Nebenraum},
         {"BeheizterVR", {"Raumtyp: Beheizter Vorratsraum", "Room type: heated storeroom"}, unbeheizter_Vorratsraum},
         {"Benutzerdefiniert", {"Raumtyp: Benutzerdefiniert", "Room type: user-defined"}, benutzerdefiniert}},
        OnNutzungsartChanged);
    Offer<Brimova_Bauteil>("BauteilPanel", {"Bauteil: -", "Component: -"},
                           {{"Tuer", {"Bauteil: Tür", "Component: door"}, Brimova_Bauteil::Tuer},
                            {"Fenster", {"Bauteil: Fenster", "Component: window"}, Brimova_Bauteil::Fenster},
                            {"Heizung", {"Bauteil: Heizfläche", "Component: heat emitter"}, Brimova_Bauteil::Heizung}},
                           OnBauteilChanged);
}

template <class Value>
void ToolboxViewController::Offer(const char* panel, const I18n_String& none, std::initializer_list<Tool<Value>> tools,
                                  Event<Value>& chosen) {
    const Ref<I18nText> title = Find(panel)->Find<I18nText>("Title");
    title->i18n_text = none;
    for (const Tool<Value>& tool : tools)
        Find(panel)->Find<Toggle>(tool.Toggle)->OnChange.Add(this, [title, none, tool, &chosen](bool on) {
            title->i18n_text = on ? tool.Title : none;
            if (on) chosen.Raise(tool.Means);
        });
}

void ToolboxViewController::ResetView() {
    if (const Ref<Toggle> chosen = Below<ToggleGroup>()->Active()) chosen->On = false;
}
