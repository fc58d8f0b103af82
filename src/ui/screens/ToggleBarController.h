#pragma once

#include "engine/ui/Toggle.h"
#include "ui/animation/StepAnimation.h"
#include "ui/controls/ToggleItem.h"

// A segment of a ToggleBarController.
class ToggleBarButton : public Component {
public:
    void SetToggleItem(const ToggleItem& item);

    static void Describe(Kind& kind);
};

// A row of segments, one of which is selected. A mark slides to the selected segment:
//     <ToggleBarController name="Ventil">
//       <Item de="Vorlauf" en="Supply" identifier="supply"/> <Item de="Rücklauf" en="Return" identifier="return"/>
//     </ToggleBarController>
class ToggleBarController : public Component {
public:
    Event<std::string> ActiveToggleChanged;  // with the identifier of the selected segment

    // --- Attributes of the template, besides `color`, `selection-bar-color` and `show-shadow`
    std::vector<ToggleItem> Items;
    bool Vertical = false;
    float SegmentSize = 0;               // length of each segment; 0: the segments share the length of the bar
    std::shared_ptr<Template> Segments;  // with a ToggleBarButton; for other texts, icons and ripples
    float SelectionBarWidth = 5;         // thickness of the mark
    float Padding = 0;                   // gap between the ends of the mark and those of its segment
    float DistanceFromBorder = 0;        // of the mark, from the lower or left edge of the bar
    bool AnimatedTransition = true;      // false: the mark jumps
    float TransitionRatio = 0.04f;       // fraction of the bar's length that the mark slides per fixed step

    std::string SelectedIdentifier() const;
    void SetIdentifier(const std::string& identifier, bool animated);  // raises ActiveToggleChanged only if animated
    void SetBackgroundColor(Colour color);

    void OnCreate() override;
    void OnActivate() override { ShareLength(); }  // the language of the captions may have changed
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
    vec2 MarkPosition() const;

    std::vector<Ref<Toggle>> m_toggles;
    int m_selectedIndex = 0;
    Ref<StepAnimation> m_moving;  // the animation of the mark, while it runs
};
