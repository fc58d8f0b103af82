#pragma once

#include "base/EnumClasses.h"
#include "base/I18n.h"
#include "ui/animation/DescriptionMove.h"

// Slides in with a short message and an icon for its kind, and out again after some seconds.
class InfoBar : public Component {
public:
    void ShowInfoText(const I18n_String& text, StatusType kind, float seconds);
    void CloseAtOnce() { Get<DescriptionMove>()->CloseWithoutAnimation(); }

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Requires<DescriptionMove>(); }
};
