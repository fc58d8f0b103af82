#pragma once

#include "core/Setting.h"
#include "ui/controls/FieldProperty.h"
#include "ui/screens/ViewController.h"

// Base of the screens that show sheets in a column, such as settings and help. Their template has the sheets in a
// "LayoutPanel", and the screen is as high as this panel.
class FormViewController : public ViewController {
public:
    void ChangeLayout() override;

protected:
    void Initialize(const I18n_String& title);

    // The SettingSelection or SettingSwitch of this name shows the setting, and stores what the user takes.
    void Selects(const char* field, Setting<int>& setting, PropertyList entries);
    void Switches(const char* field, Setting<bool>& setting);

private:
    void CalcViewHeight();
};
