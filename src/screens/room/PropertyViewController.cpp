#include "screens/room/PropertyViewController.h"

#include "base/ShownName.h"
#include "data/DataManager.h"
#include "editor/RoomManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "model/Raum.h"
#include "screens/room/RaumController.h"
#include "screens/room/RoomWalk.h"
#include "ui/Field.h"

void PropertyViewController::Edit(Record& record, const I18n_String& title) {
    m_record = record.shared_from_this();
    m_house = DataManager::Current_Haus;
    GetOrAdd<Records>()->Show(record);
    Title = title;
    VisibleItems = Items::Title | Items::Custom;
    CustomItems = {{ItemPosition::Left, "Cancel", "ic_clear_white_48px", {20, 20}, "Close"}};
    BackgroundColor = Palette<"page">;
    ViewIsFixed = bool(Get<ScrollView>());  // the template has its own scroll view
    ScrollIndicatorUp = ScrollIndicatorDown = !ViewIsFixed;
    if (const auto next = TryFind<Button>("NextButton/Button Layer"))
        next->OnClick.Add(this, [this] {
            if (dynamic_cast<const Raum*>(m_record.get()))
                RoomWalk::Instance()->SelectFirstBauteil();
            else
                RoomWalk::Instance()->SelectNextBauteil(m_record.get());
        });
    Transaction::OnCommit.Add(this, &PropertyViewController::Refresh);
    RoomManager::Instance()->OnChange.Add(this, &PropertyViewController::ShowNextButton);
    Refresh();
}

void PropertyViewController::Edit(Record& record, const Column<std::string>& name) {
    m_name = &name;
    Edit(record, ShownName(name));
}

void PropertyViewController::Refresh() {
    if (!m_record->HasRow()) return;
    if (m_name) ParentNavigationController->SetNavigationTitle(*this, ShownName(*m_name));
    ShowNextButton();
    Update();
}

// Shows or hides the next button, and keeps the end of the list clear of the button.
void PropertyViewController::ShowNextButton() {
    const auto next = TryFind<Rect>("NextButton");
    if (!next) return;
    const bool shown = RoomManager::Instance()->Mode == SceneMode::Raum2D;
    next->Host().Active = shown;
    const float height = shown ? next->Height() : 0;
    Find<VerticalLayout>("Content")->Padding = {0, 0, 0, height};
    Find<Rect>("ScrollIndicatorDown")->At = {0, height + 2};
}

// Closes the screen of a deleted record, but not before the next frame: the code that has deleted the record may show
// another screen at once, and then the drawer stays open.
void PropertyViewController::OnFrame() {
    if (!m_record->HasRow()) ParentNavigationController->ReturnToRoot();
}

void PropertyViewController::OnCustomNavButtonClicked(const std::string&) {
    RaumController::Instance()->Properties->Close();
}
