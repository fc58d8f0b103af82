#include "ui/tree/TreeView.h"

#include <ranges>

#include "engine/ui/Layout.h"

REGISTER_COMPONENT(TreeView)

void TreeView::Describe(Kind& kind) {
    kind.Brings<VerticalLayout>();
    kind.Property("offset-per-level", &TreeView::OffsetPerLevel);
}

void TreeView::AddChild(Ref<TreeViewChild> node) {
    if (!node) return;
    node->Host().SetParent(Host(), Keep::Local);
    node->Indent();
}

std::vector<Ref<TreeViewChild>> TreeView::Children() const { return TreeViewChild::In(Host()); }

void TreeView::OpenAll() {
    for (const auto& node : Children()) node->Open(true);
    OnTreeViewHeightChanged.Raise();
}

void TreeView::CloseAll() {
    for (const auto& node : Children()) node->Close(true);
    OnTreeViewHeightChanged.Raise();
}

void TreeView::Clear() {
    for (const auto& node : Children() | std::views::reverse) node->Delete();
}
