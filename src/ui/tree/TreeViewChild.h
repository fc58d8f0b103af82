#pragma once

#include "base/Guid.h"
#include "base/I18n.h"
#include "engine/base/Colour.h"
#include "engine/base/Event.h"
#include "engine/base/Property.h"
#include "engine/resources/Sprite.h"

class TreeView;

// A node of a TreeView: the content of its row, and the child nodes, which it owns. Row objects exist only while they
// are in view, so a tree can have thousands of nodes.
class TreeViewChild : public Listener, public std::enable_shared_from_this<TreeViewChild> {
public:
    using Node = std::shared_ptr<TreeViewChild>;

    // --- Content of the row; colours that are not set come from the template
    Property<I18n_String> Title{*this, &TreeViewChild::Changed};
    Property<std::optional<Colour>> TextColor{*this, &TreeViewChild::Changed};
    Property<std::optional<Colour>> BackgroundColor{*this, &TreeViewChild::Changed};
    Property<std::shared_ptr<Sprite>> Icon{*this, &TreeViewChild::Changed};  // optional
    Property<std::optional<Colour>> IconColor{*this, &TreeViewChild::Changed};
    Property<bool> BottomLine{*this, &TreeViewChild::Changed, true};
    Property<bool> Selected{*this, &TreeViewChild::Changed};
    void SetColor(Colour background, bool withChildren);

    // --- What the node represents, for its owner; the tree does not use these values
    Guid ObjectID;
    int ObjectTypeID = -1;
    int SortNumber = -1;
    bool IsTitle = false;

    Event<Node> OnClicked;
    Event<Node> OnOpenedClosed;  // the user has opened or closed the given node: this or a lower one
    Event<Node> OnDeleted;       // raised before the node leaves the tree

    // --- Child nodes, in the order of their rows
    void AddChild(const Node& child) { AddChildAtIndex(child, int(m_children.size())); }
    void AddChildAtIndex(const Node& child, int index);  // removes `child` from its old parent
    const std::vector<Node>& Children() const { return m_children; }
    Node Parent() const;  // null on the top level
    int Level() const;    // 0 on the top level
    void Delete();        // deletes the lower nodes first
    void DeleteChildren();

    // Open and Close raise no event: OnOpenedClosed is only for the user's taps.
    void Open(bool openChildren) { SetClosed(false, openChildren); }
    void Close(bool closeChildren) { SetClosed(true, closeChildren); }
    bool IsClosed() const { return m_isClosed; }

private:
    friend class TreeView;

    void Changed();
    void SetClosed(bool closed, bool withChildren);
    void RemoveFromParent();
    Ref<TreeView> Tree() const;

    std::weak_ptr<TreeViewChild> m_parent;
    std::vector<Node> m_children;
    Ref<TreeView> m_tree;  // set only in the root node, which has no row
    bool m_isClosed = false;
};
