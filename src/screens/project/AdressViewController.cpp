#include "screens/project/AdressViewController.h"

#include "data/DataManager.h"
#include "engine/device/Screen.h"
#include "engine/ui/Layout.h"
#include "screens/project/Adressdaten.h"
#include "ui/VisibleCanvas.h"
#include "ui/controls/HeightWatcher.h"

void AdressViewController::Initialize() {
    Title = {"Kontaktdaten", "Contact details"};
    VisibleItems = Items::BackButton | Items::Custom;
    CustomItems = {{ItemPosition::Center, "img", "Navbar_Brimova", {36, 36}, ""},
                   {ItemPosition::Center, "text", Title}};
    BackgroundColor = Colour::Of(0xF5F5F5);

    m_texts.Bind(DataManager::UserAdresse);
    Find<Adressdaten>("LayoutPanel/GroupPanel/PanelLayer/Adressdaten")->Edit(m_texts);
    Find<HeightWatcher>("LayoutPanel")->OnHeightChanged.Add(this, &AdressViewController::CalcViewHeight);
}

void AdressViewController::ChangeLayout() {
    const float width = VisibleCanvas::Size().x;
    const float margin = Screen::Landscape() && width > 500 ? std::floor(width * 0.2f) : 20;
    Find<VerticalLayout>("LayoutPanel")->Padding = {margin, 20, margin, 20};
}

void AdressViewController::CalcViewHeight() { ChangeSize({0, Find<Rect>("LayoutPanel")->Height()}); }
