#include "ui/tree/TreeViewChild.h"

#include <algorithm>

#include "ui/tree/TreeView.h"

void TreeViewChild::Changed() {
    if (const Ref<TreeView> tree = Tree()) tree->NodesChanged();
}

Ref<TreeView> TreeViewChild::Tree() const {
    const Node parent = m_parent.lock();
    return parent ? parent->Tree() : m_tree;
}

void TreeViewChild::SetColor(Colour background, bool withChildren) {
    BackgroundColor = background;
    if (withChildren)
        for (const Node& child : m_children) child->SetColor(background, true);
}

void TreeViewChild::SetClosed(bool closed, bool withChildren) {
    m_isClosed = closed;
    if (withChildren)
        for (const Node& child : m_children) child->SetClosed(closed, true);
    Changed();
}

// --- Parent and children

TreeViewChild::Node TreeViewChild::Parent() const {
    const Node parent = m_parent.lock();
    return parent && !parent->m_tree ? parent : nullptr;
}

int TreeViewChild::Level() const {
    const Node parent = Parent();
    return parent ? parent->Level() + 1 : 0;
}

void TreeViewChild::AddChildAtIndex(const Node& child, int index) {
    if (!child) return;
    child->RemoveFromParent();
    m_children.insert(m_children.begin() + std::clamp(index, 0, int(m_children.size())), child);
    child->m_parent = weak_from_this();
    Changed();
}

void TreeViewChild::RemoveFromParent() {
    if (const Node parent = m_parent.lock()) {
        std::erase(parent->m_children, shared_from_this());
        parent->Changed();
    }
    m_parent.reset();
}

void TreeViewChild::Delete() {
    const Node self = shared_from_this();
    DeleteChildren();
    OnDeleted.Raise(self);
    RemoveFromParent();
}

void TreeViewChild::DeleteChildren() {
    while (!m_children.empty()) m_children.back()->Delete();
}
