#pragma once

#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "screens/shared/PropertyViewController.h"

// The data of a window or a door: what lies behind it, and its size, which must fit on its wall.
class OpeningDataViewController : public PropertyViewController {
protected:
    void Edit(Oeffnung& opening, const I18n_String& title);
    void Update() override;

private:
    Ref<Oeffnung> m_oeffnung;
};

class WindowDataViewController : public OpeningDataViewController {
public:
    static constexpr const char* View = "RaumViews/WindowDataView";
    void Initialize(RaumFenster& window);
};

class DoorDataViewController : public OpeningDataViewController {
public:
    static constexpr const char* View = "RaumViews/DoorDataView";
    void Initialize(Tuer& door);
};

// What new windows or doors begin with.
class BauteilVorlageViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/BauteilVorlageView";
    void Initialize(Oeffnung& vorlage);

protected:
    void Update() override;

private:
    Ref<Oeffnung> m_vorlage;
};
