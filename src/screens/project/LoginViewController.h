#pragma once

#include "ui/screens/ViewController.h"

// Logs in to the cloud account, and out.
class LoginViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/LoginView";

    void Initialize();
};
