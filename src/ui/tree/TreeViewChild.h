#pragma once

#include "base/Guid.h"
#include "engine/ui/Image.h"
#include "ui/I18nText.h"

// A node of a TreeView: a row with arrow, icon and title, and below it the rows of its own nodes. They stand in the
// order of their objects, so a node is moved with Host().MoveTo(index).
class TreeViewChild : public Component {
public:
    static Ref<TreeViewChild> Make();

    // --- Its row; the template gives the first colours
    Property<I18n_String> Title{*this, &TreeViewChild::TitleChanged};
    Property<Colour> TextColor{*this, &TreeViewChild::ColoursChanged};
    Property<Colour> BackgroundColor{*this, &TreeViewChild::ColoursChanged};
    Property<Colour> IconColor{*this, &TreeViewChild::ColoursChanged};
    Property<std::shared_ptr<Sprite>> Icon{*this, &TreeViewChild::IconChanged};  // or none
    Property<bool> Selected{*this, &TreeViewChild::SelectedChanged};
    void SetColor(Colour background, bool withChildren);

    // --- What it stands for; only its owner gives these a meaning
    Guid ObjectID;
    int ObjectTypeID = -1;
    int SortNumber = -1;
    bool IsTitle = false;

    Event<Ref<TreeViewChild>> OnClicked;
    Event<Ref<TreeViewChild>> OnOpenedClosed;  // by its arrow, or by that of the given node below it
    Event<Ref<TreeViewChild>> OnDeleted;       // while it still stands

    // --- The nodes below it
    void AddChild(Ref<TreeViewChild> child);
    void AddChildAtIndex(Ref<TreeViewChild> child, int index);
    std::vector<Ref<TreeViewChild>> Children() const;
    Ref<TreeViewChild> Parent() const;  // none on the top level
    int Level() const;                  // 0 is the top
    void Delete();                      // with all below it, the lowest first
    void DeleteChildren();

    // Without an event: only the user's taps tell of themselves.
    void Open(bool openChildren);
    void Close(bool closeChildren);
    bool IsClosed() const { return m_isClosed; }

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    friend class TreeView;

    static std::vector<Ref<TreeViewChild>> In(const Object& panel);
    void TitleChanged();
    void ColoursChanged();
    void IconChanged();
    void SelectedChanged();
    void CloseButtonClicked();
    void SetClosed(bool closed);
    void Indent();
    void ShowArrow();

    Ref<Object> m_title, m_closeButton, m_children;
    bool m_isClosed = false;
};
