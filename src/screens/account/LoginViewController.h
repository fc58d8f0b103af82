#pragma once

#include "engine/ui/InputField.h"
#include "screens/shared/FormViewController.h"

// Logs the user in to the cloud account, and out again. Accounts are created in the desktop software.
class LoginViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/LoginView";

    void Initialize();
    bool OnStroke(const Stroke& stroke) override;

private:
    void SetStatus();
    void Login();
    void Logout();

    Ref<InputField> m_inputUsername, m_inputPassword;
    bool m_passwordVisible = false;
};
