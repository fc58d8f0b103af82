#pragma once

#include "core/Setting.h"
#include "ui/controls/FieldProperty.h"
#include "ui/screens/ViewController.h"

// Base of the screens that show groups of rows in a column, such as settings and help. The template has the groups in a
// "LayoutPanel", whose height becomes the height of the screen.
class FormViewController : public ViewController {
public:
    void ChangeLayout() override;

protected:
    void Initialize(const I18n_String& title);

    // Lets the SettingSelection or SettingSwitch of this name show the setting, and store what the user chooses.
    void Selects(const char* field, Setting<int>& setting, PropertyList entries);
    void Switches(const char* field, Setting<bool>& setting);

private:
    void CalcViewHeight();
};
