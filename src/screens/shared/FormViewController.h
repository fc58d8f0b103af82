#pragma once

#include "ui/screens/ViewController.h"

// Base of the screens that show sheets in a column, such as settings and help. Their template has the sheets in a
// "LayoutPanel", and the screen is as high as this panel.
class FormViewController : public ViewController {
public:
    void ChangeLayout() override;

protected:
    void Initialize(const I18n_String& title);

private:
    void CalcViewHeight();
};
