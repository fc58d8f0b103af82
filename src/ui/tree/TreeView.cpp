#include "ui/tree/TreeView.h"

#include <algorithm>

#include "engine/resources/Load.h"
#include "ui/tree/TreeViewRow.h"

REGISTER_COMPONENT(TreeView)

void TreeView::Describe(Kind& kind) {
    LongList::Describe(kind);
    kind.Property("offset-per-level", &TreeView::OffsetPerLevel);
}

void TreeView::OnCreate() {
    m_root->m_tree = this;
    if (Rows.empty()) Rows = {Load<Template>("Prefabs/GUI/Controls/TreeViewChild")};
    OnFill.Add(this, &TreeView::Fill);
}

void TreeView::OnLateFrame() {
    ListNodes();
    LongList::OnLateFrame();
}

void TreeView::ListNodes() {
    if (!std::exchange(m_nodesChanged, false)) return;
    m_shown.clear();
    const auto list = [&](const auto& self, const Node& parent) -> void {
        for (const Node& node : parent->Children()) {
            m_shown.push_back(node);
            if (!node->IsClosed()) self(self, node);
        }
    };
    list(list, m_root);
    std::vector<Item> items;
    for (const Node& node : m_shown) items.push_back({node.get()});
    Show(std::move(items));
}

void TreeView::Fill(Ref<Object> row, int index) { row->Get<TreeViewRow>()->Show(*this, m_shown[index]); }

const std::vector<TreeView::Node>& TreeView::Shown() {
    ListNodes();
    return m_shown;
}

void TreeView::Reveal(Node node) {
    for (Node above = node->Parent(); above; above = above->Parent())
        if (above->IsClosed()) node = above;
    const std::vector<Node>& shown = Shown();
    LongList::Reveal(int(std::ranges::find(shown, node) - shown.begin()));
}

void TreeView::SetAllClosed(bool closed) {
    for (const Node& node : Children()) node->SetClosed(closed, true);
    ListNodes();
    OnTreeViewHeightChanged.Raise();
}

void TreeView::Toggle(Node node) {
    node->SetClosed(!node->IsClosed(), false);
    ListNodes();
    for (Node above = node; above; above = above->Parent()) above->OnOpenedClosed.Raise(node);
    OnTreeViewHeightChanged.Raise();
}
