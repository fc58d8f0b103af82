#pragma once

#include "base/Guid.h"
#include "base/I18n.h"
#include "engine/base/Colour.h"
#include "engine/base/Event.h"
#include "engine/base/Property.h"
#include "engine/resources/Sprite.h"

class TreeView;

// A node of a TreeView: what its row shows, and the nodes below it, which belong to it. Rows themselves exist only
// while they are in view, so a house may have thousands of nodes.
class TreeViewChild : public Listener, public std::enable_shared_from_this<TreeViewChild> {
public:
    using Node = std::shared_ptr<TreeViewChild>;

    // --- Its row; colours that are not set are those of the template
    Property<I18n_String> Title{*this, &TreeViewChild::Changed};
    Property<std::optional<Colour>> TextColor{*this, &TreeViewChild::Changed};
    Property<std::optional<Colour>> BackgroundColor{*this, &TreeViewChild::Changed};
    Property<std::shared_ptr<Sprite>> Icon{*this, &TreeViewChild::Changed};  // or none
    Property<bool> Selected{*this, &TreeViewChild::Changed};
    void SetColor(Colour background, bool withChildren);

    // --- What it stands for; only its owner gives these a meaning
    Guid ObjectID;
    int ObjectTypeID = -1;
    bool IsTitle = false;

    Event<Node> OnClicked;
    Event<Node> OnOpenedClosed;  // by its arrow, or by that of the given node below it
    Event<Node> OnDeleted;       // while it still has its place

    // --- The nodes below it, in the order of their rows
    void AddChild(const Node& child) { AddChildAtIndex(child, int(m_children.size())); }
    void AddChildAtIndex(const Node& child, int index);  // takes it from where it was
    const std::vector<Node>& Children() const { return m_children; }
    Node Parent() const;  // none on the top level
    int Level() const;    // 0 is the top
    void Delete();        // with all below it, the lowest first
    void DeleteChildren();

    // Without an event: only the user's taps tell of themselves.
    void Open(bool openChildren) { SetClosed(false, openChildren); }
    void Close(bool closeChildren) { SetClosed(true, closeChildren); }
    bool IsClosed() const { return m_isClosed; }

private:
    friend class TreeView;

    void Changed();
    void SetClosed(bool closed, bool withChildren);
    void Leave();
    Ref<TreeView> Tree() const;

    std::weak_ptr<TreeViewChild> m_parent;
    std::vector<Node> m_children;
    Ref<TreeView> m_tree;  // of the root, which has no row
    bool m_isClosed = false;
};
