#include "screens/account/InfoViewController.h"

#include "core/GlobalKivra.h"
#include "core/MainManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "screens/account/WasIstNeuViewController.h"
#include "ui/DeviceInfo.h"
#include "ui/screens/NavigationController.h"

void InfoViewController::Initialize() {
    FormViewController::Initialize({"Informationen", "Information"});
    Find<Text>("LayoutPanel/GroupPanel1/PanelLayer/AppInfo")->Text = std::string("Brimova App ") + MainManager::Version;
    Find<Button>("LayoutPanel/GroupPanel2/PanelLayer/WasIstNeuButton")->OnClick.Add(this, [this] {
        ParentNavigationController->PushViewController<WasIstNeuViewController>(true);
    });
}

void InfoViewController::SetActive(bool active) {
    FormViewController::SetActive(active);
    if (active)
        GlobalKivra::Instance()->Start(
            Find<DeviceInfo>("LayoutPanel/GroupPanel3/PanelLayer/DeviceInfo")->CollectInfo());
}
