#include "ui/tree/TreeViewChild.h"

#include <ranges>

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "ui/tree/TreeView.h"

REGISTER_COMPONENT(TreeViewChild)

namespace {

constexpr float ARROW_WIDTH = 40;
constexpr float OPEN_ANGLE = 315;  // of the arrow, which points to the right when closed

}

Ref<TreeViewChild> TreeViewChild::Make() {
    return Scene::Create(*Load<Template>("Prefabs/GUI/Controls/TreeViewChild"))->Get<TreeViewChild>();
}

void TreeViewChild::Describe(Kind& kind) { kind.Brings<VerticalLayout>(); }

void TreeViewChild::OnCreate() {
    m_title = Find("Title");
    m_closeButton = Find("Title/CloseButton");
    m_children = Find("Children");
    m_title->Get<Button>()->OnClick.Add(this, [this] { OnClicked.Raise(this); });
    m_closeButton->Get<Button>()->OnClick.Add(this, &TreeViewChild::CloseButtonClicked);
    const Colour background = m_title->Get<Image>()->Color, text = m_title->Find<Text>("Text/Text")->Color,
                 icon = m_title->Find<Image>("Icon/Image")->Color;
    BackgroundColor = background;
    TextColor = text;
    IconColor = icon;
}

// --- Its row

void TreeViewChild::TitleChanged() { m_title->Find<I18nText>("Text/Text")->i18n_text = *Title; }

void TreeViewChild::ColoursChanged() {
    m_title->Get<Image>()->Color = *BackgroundColor;
    m_title->Find<Text>("Text/Text")->Color = *TextColor;
    m_title->Find<Image>("Icon/Image")->Color = *IconColor;
}

void TreeViewChild::IconChanged() {
    m_title->Find<Image>("Icon/Image")->Sprite = *Icon;
    m_title->Find("Icon")->Active = *Icon != nullptr;
}

void TreeViewChild::SelectedChanged() { m_title->Find("Selection")->Active = *Selected; }

void TreeViewChild::SetColor(Colour background, bool withChildren) {
    BackgroundColor = background;
    if (withChildren)
        for (const auto& child : Children()) child->SetColor(background, true);
}

// --- The nodes below it

std::vector<Ref<TreeViewChild>> TreeViewChild::In(const Object& panel) {
    std::vector<Ref<TreeViewChild>> nodes;
    for (const Ref<Object>& child : panel.Children())
        if (const Ref<TreeViewChild> node = child->Get<TreeViewChild>()) nodes.push_back(node);
    return nodes;
}

std::vector<Ref<TreeViewChild>> TreeViewChild::Children() const { return In(*m_children); }

Ref<TreeViewChild> TreeViewChild::Parent() const {
    const Ref<Object> above = Host().Parent();
    return above ? above->Above<TreeViewChild>() : nullptr;
}

int TreeViewChild::Level() const {
    const Ref<TreeViewChild> parent = Parent();
    return parent ? parent->Level() + 1 : 0;
}

void TreeViewChild::AddChild(Ref<TreeViewChild> child) { AddChildAtIndex(child, m_children->ChildCount()); }

void TreeViewChild::AddChildAtIndex(Ref<TreeViewChild> child, int index) {
    if (!child) return;
    child->Host().SetParent(m_children, Keep::Local);
    child->Host().MoveTo(index);
    child->Indent();
    ShowArrow();
}

void TreeViewChild::Delete() {
    DeleteChildren();
    OnDeleted.Raise(this);
    const Ref<TreeViewChild> parent = Parent();
    Destroy(Host());
    if (parent) parent->ShowArrow();
}

void TreeViewChild::DeleteChildren() {
    for (const auto& child : Children() | std::views::reverse) child->Delete();
}

// A node may be filled before it is added: then all below it wait for their tree.
void TreeViewChild::Indent() {
    const Ref<TreeView> tree = Above<TreeView>();
    if (!tree) return;
    m_closeButton->Get<LayoutElement>()->Prefer = {tree->OffsetPerLevel * float(Level()) + ARROW_WIDTH, -1};
    for (const auto& child : Children()) child->Indent();
}

// Without nodes below it the place of the arrow belongs to the row.
void TreeViewChild::ShowArrow() {
    const bool isParent = m_children->ChildCount() > 0;
    m_closeButton->Get<Button>()->Enabled = isParent;
    m_closeButton->Get<Image>()->Enabled = isParent;
    m_closeButton->Find<Image>("Image")->Enabled = isParent;
}

// --- Opening and closing

void TreeViewChild::Open(bool openChildren) {
    SetClosed(false);
    if (openChildren)
        for (const auto& child : Children()) child->Open(true);
}

void TreeViewChild::Close(bool closeChildren) {
    SetClosed(true);
    if (closeChildren)
        for (const auto& child : Children()) child->Close(true);
}

void TreeViewChild::CloseButtonClicked() {
    SetClosed(!m_isClosed);
    for (Ref<TreeViewChild> node = this; node; node = node->Parent()) node->OnOpenedClosed.Raise(this);
    if (const Ref<TreeView> tree = Above<TreeView>()) tree->OnTreeViewHeightChanged.Raise();
}

void TreeViewChild::SetClosed(bool closed) {
    m_isClosed = closed;
    m_children->Active = !closed;
    m_closeButton->Find("Image")->SetLocalAngles({0, 0, closed ? 0 : OPEN_ANGLE});
}
