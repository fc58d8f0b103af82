#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Outline.h"
#include "ui/I18nText.h"
#include "ui/tree/TreeView.h"

// A row of a TreeView, with arrow, icon and title. The list recycles rows, so each shows many nodes one after the
// other.
class TreeViewRow : public Component {
public:
    void Show(TreeView& tree, const TreeView::Node& node);
    const TreeView::Node& Shown() const { return m_node; }

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    Ref<TreeView> m_tree;
    TreeView::Node m_node;
    Ref<Graphic> m_background, m_text, m_icon;
    Ref<Button> m_closeButton;
    std::vector<Ref<Outline>> m_bottomLines;
    Colour m_backgroundColour, m_textColour, m_iconColour;  // colours of the template
};
