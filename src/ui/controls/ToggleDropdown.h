#pragma once

#include "engine/ui/Rect.h"
#include "engine/ui/Toggle.h"
#include "ui/controls/ToggleItem.h"

// A row of a ToggleDropdown: icon, caption, and a tick while it is on.
class ToggleDropdownButton : public Toggle {
public:
    void SetToggleItem(const ToggleItem& item);

    static void Describe(Kind& kind);
};

// An icon button that unfolds a panel of toggles: first away from the button, then across that direction. With
// `commands`, rows have no tick, and a tap on one closes the panel.
class ToggleDropdown : public Component {
public:
    enum class Position { Left, Top, Right, Bottom };        // side of the button on which the panel opens
    enum class Anchor { Left, Right, Center, Top, Bottom };  // alignment of the panel with the button

    void OpenClosePanel();  // ignored while the panel is moving
    void ForceClose(bool animated);
    const std::vector<Ref<ToggleDropdownButton>>& ToggleButtons() const { return m_toggleButtons; }

    void OnCreate() override;
    void OnStart() override;
    void OnDeactivate() override;
    bool OnStroke(const Stroke& stroke) override;  // the back key closes the panel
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
    vec2 HalfOpenSize() const;  // extended away from the button, but not yet across
    bool OpensUpOrDown() const { return m_position == Position::Top || m_position == Position::Bottom; }

    Ref<Rect> m_tip, m_panel, m_content;
    Ref<Rect> m_shadow;  // has the position and size of the panel
    float m_itemWidth = 200, m_itemHeight = 60;
    float m_animationSpeed = 0.12f;  // fraction of the distance per fixed step
    Position m_position = Position::Bottom;
    Anchor m_anchor = Anchor::Center;
    bool m_commands = false;
    bool m_useToggleGroup = false;  // only one toggle is on at a time, at first the topmost
    std::vector<ToggleItem> m_toggleItems;
    std::shared_ptr<Template> m_rows;  // for each item; its root has a ToggleDropdownButton

    std::vector<Ref<ToggleDropdownButton>> m_toggleButtons;
    vec2 m_panelSize{0};  // size of the open panel
    bool m_opened = false;
    RoutineHandle m_sequence;
};
