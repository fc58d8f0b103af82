#include "ui/tree/TreeViewRow.h"

REGISTER_COMPONENT(TreeViewRow)

namespace {

constexpr float ARROW_WIDTH = 40;
constexpr float OPEN_ANGLE = 315;  // of the arrow, which points to the right when closed

}

void TreeViewRow::OnCreate() {
    m_ground = Find<Image>("Title");
    m_text = Find<I18nText>("Title/Text/Text");
    m_closeButton = Find<Button>("Title/CloseButton");
    m_groundColour = m_ground->Color;
    m_textColour = m_text->Color;
    Find<Button>("Title")->OnClick.Add(this, [this] {
        const TreeView::Node node = m_node;  // its handler may let the row show another one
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
    m_ground->Color = node->BackgroundColor->value_or(m_groundColour);
    m_text->Color = node->TextColor->value_or(m_textColour);

    // Without nodes below it the place of the arrow belongs to the row.
    const bool isParent = !node->Children().empty();
    const Ref<Image> arrow = m_closeButton->Find<Image>("Image");
    m_closeButton->Get<LayoutElement>()->Prefer = {tree.OffsetPerLevel * float(node->Level()) + ARROW_WIDTH, -1};
    m_closeButton->Enabled = isParent;
    m_closeButton->Get<Image>()->Enabled = isParent;
    arrow->Enabled = isParent;
    arrow->Host().SetLocalAngles({0, 0, node->IsClosed() ? 0 : OPEN_ANGLE});
}
