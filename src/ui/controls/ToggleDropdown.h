#pragma once

#include "engine/ui/Rect.h"
#include "engine/ui/Toggle.h"
#include "ui/controls/ToggleItem.h"

// A row of a drop-down: icon, caption and a tick while it is on.
class ToggleDropdownButton : public Toggle {
public:
    void SetToggleItem(const ToggleItem& item);

    static void Describe(Kind& kind);
};

// An icon button that unfolds a panel of toggles beside itself: first along its own side, then across. Rows that are
// commands have no tick.
class ToggleDropdown : public Component {
public:
    enum class Position { Left, Top, Right, Bottom };        // the side on which the panel opens
    enum class Anchor { Left, Right, Center, Top, Bottom };  // how the panel is aligned along that side

    void OpenClosePanel();  // ignored while it unfolds or folds
    void ForceClose(bool animated);
    const std::vector<Ref<ToggleDropdownButton>>& ToggleButtons() const { return m_toggleButtons; }

    void OnCreate() override;
    void OnStart() override;
    void OnDeactivate() override;
    bool OnStroke(const Stroke& stroke) override;  // the back key closes it
    static void Describe(Kind& kind);

private:
    Routine Unfold();
    Routine Fold();
    Routine Resize(vec2 size);
    void PlaceTip(vec2 side);
    void PlacePanel(Rect& panel, vec2 side);
    void SetPanelSize(vec2 size);
    void ShowFolded();
    void ShowTip(bool shown);
    vec2 FoldedSize() const;
    vec2 HalfOpenSize() const;  // unfolded along the side only
    bool OpensUpOrDown() const { return m_position == Position::Top || m_position == Position::Bottom; }

    Ref<Rect> m_tip, m_panel, m_content;
    Ref<Rect> m_shadow;  // lies where the panel lies
    float m_itemWidth = 200, m_itemHeight = 60;
    float m_animationSpeed = 0.12f;  // share of the way in a fixed step
    Position m_position = Position::Bottom;
    Anchor m_anchor = Anchor::Center;
    bool m_commands = false;
    bool m_useToggleGroup = false;  // one at a time; the first is on
    std::vector<ToggleItem> m_toggleItems;

    std::vector<Ref<ToggleDropdownButton>> m_toggleButtons;
    vec2 m_panelSize{0};  // when open
    bool m_opened = false;
    Started m_sequence;
};
