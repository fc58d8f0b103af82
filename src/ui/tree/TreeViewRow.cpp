#include "ui/tree/TreeViewRow.h"

REGISTER_COMPONENT(TreeViewRow)

namespace {

constexpr float ARROW_WIDTH = 40;
constexpr float OPEN_ANGLE = 315;  // degrees by which an open node's arrow is turned; else it points right

}

void TreeViewRow::OnCreate() {
    m_background = Find<Image>("Title");
    m_text = Find<I18nText>("Title/Text/Text");
    m_closeButton = Find<Button>("Title/CloseButton");
    m_icon = Find<Image>("Title/Icon/Image");
    m_bottomLines = AllBelow<Outline>();
    m_backgroundColour = m_background->Color;
    m_textColour = m_text->Color;
    m_iconColour = m_icon->Color;
    Find<Button>("Title")->OnClick.Add(this, [this] {
        const TreeView::Node node = m_node;  // a copy, because the handler may assign another node to this row
        node->OnClicked.Raise(node);
    });
    m_closeButton->OnClick.Add(this, [this] { m_tree->Toggle(m_node); });
}

void TreeViewRow::Show(TreeView& tree, const TreeView::Node& node) {
    m_tree = tree;
    m_node = node;
    Find<I18nText>("Title/Text/Text")->i18n_text = *node->Title;
    Find<Image>("Title/Icon/Image")->Sprite = *node->Icon;
    Find("Title/Icon")->Active = *node->Icon != nullptr;
    Find("Title/Selection")->Active = *node->Selected;
    m_background->Color = node->BackgroundColor->value_or(m_backgroundColour);
    m_text->Color = node->TextColor->value_or(m_textColour);
    m_icon->Color = node->IconColor->value_or(m_iconColour);
    for (const Ref<Outline>& line : m_bottomLines) line->Bottom = *node->BottomLine;

    // A node without children has no arrow, so taps in its place are for the title button.
    const bool isParent = !node->Children().empty();
    const Ref<Image> arrow = m_closeButton->Find<Image>("Image");
    m_closeButton->Get<LayoutElement>()->Prefer = {tree.OffsetPerLevel * float(node->Level()) + ARROW_WIDTH, -1};
    m_closeButton->Enabled = isParent;
    m_closeButton->Get<Image>()->Enabled = isParent;
    arrow->Enabled = isParent;
    arrow->Host().SetLocalAngles({0, 0, node->IsClosed() ? 0 : OPEN_ANGLE});
}
