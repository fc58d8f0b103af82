#include "screens/project/LoginViewController.h"

void LoginViewController::Initialize() {
    Title = {"Anmeldung", "Login"};
    VisibleItems = Items::BackButton | Items::Title;
}
