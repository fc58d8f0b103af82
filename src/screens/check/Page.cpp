#include "screens/check/Page.h"

#include "data/DbManager.h"
#include "engine/resources/ResourceText.h"
#include "screens/check/EnergyCheck.h"

REGISTER_COMPONENT(Page)
REGISTER_COMPONENT(PageGroup)

void Page::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("context", &Page::Context);
    kind.Property("icon", &Page::m_icon);
    kind.Property("de", &Page::WriteDe);
    kind.Property("en", &Page::WriteEn);
    kind.Property("done", &Page::Done);
    kind.Property("done-when", &Page::DoneWhen);
    kind.Property("glow", &Page::Glow);
    kind.Property("button", &Page::HasButton);
    kind.Property("note", &Page::HasNote);
    kind.Property("photo", &Page::HasPhoto);
}

std::shared_ptr<Sprite> Page::Icon() const {
    if (m_icon) return m_icon;
    const FieldItem* chosen = Below<Field>()->Item();
    return chosen ? chosen->Icon : nullptr;
}

Status Page::State() const {
    const NamedValue* done = Records::ValueOf(*this, Done);
    return done ? FromName<Status>(done->Text()) : Status::Teilweise;
}

void Page::SetDone() {
    if (DbManager::IsReadOnly()) return;  // else an error would appear though the user has entered nothing
    if (NamedValue* done = Records::ValueOf(*this, Done)) done->Enter(ToName(Status::Vollstaendig));
}

void PageGroup::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("mode", &PageGroup::Mode);
    kind.Property("width", &PageGroup::Width);
    kind.Property("notice", &PageGroup::WriteNotice);
    kind.Property("notice-en", &PageGroup::WriteNoticeEn);
}

std::vector<Ref<Page>> PageGroup::Pages() const {
    std::vector<Ref<Page>> pages = AllBelow<Page>();
    std::erase_if(pages, [](const Ref<Page>& page) { return !page->HasButton; });
    return pages;
}

Ref<Page> PageGroup::PageOf(ProgrammKontext context) const {
    for (const Ref<Page>& page : AllBelow<Page>())
        if (page->Context == context) return page;
    return nullptr;
}

Status PageGroup::State() const {
    Status all = Status::None;
    for (const Ref<Page>& page : Pages()) {
        if (page->Done.empty()) continue;
        const Status one = page->State();
        if (one == Status::Kritisch) return one;
        if (one == Status::Teilweise || (one == Status::Vollstaendig && all == Status::None)) all = one;
    }
    return all;
}
