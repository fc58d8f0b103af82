#pragma once

#include "engine/ui/Toggle.h"
#include "ui/animation/Animations.h"
#include "ui/controls/ToggleItem.h"

// A segment of a toggle bar.
class ToggleBarButton : public Component {
public:
    void SetToggleItem(const ToggleItem& item);

    static void Describe(Kind& kind);
};

// A row of segments, one of which is chosen; a mark slides to it:
//     <ToggleBarController name="Ventil">
//       <Item de="Vorlauf" en="Supply" identifier="supply"/> <Item de="Rücklauf" en="Return" identifier="return"/>
//     </ToggleBarController>
class ToggleBarController : public Component {
public:
    Event<std::string> ActiveToggleChanged;  // with the identifier; the mark follows

    std::vector<ToggleItem> Items;
    bool Vertical = false;
    float SegmentSize = 0;  // along the bar; 0: they share its length

    std::string SelectedIdentifier() const;
    void SetIdentifier(const std::string& identifier, bool animated);  // in silence unless animated
    void SetBackgroundColor(Colour color);

    void OnCreate() override;
    void OnActivate() override { ShareLength(); }  // the language may be another one
    void OnRectChange() override { ShareLength(); }
    static void Describe(Kind& kind);

private:
    void AddSegments();
    void ShareLength();
    void SelectedToggleChanged(int index);
    void SlideMark();
    void StopMark();
    void PlaceMark();
    void MarkArrived();
    float LengthOf(const Ref<Toggle>& segment) const;
    vec2 MarkPlace() const;

    std::vector<Ref<Toggle>> m_toggles;
    int m_selectedIndex = 0;
    Ref<ControlFadeIn> m_moving;  // the mark
};
