#include "screens/project/ProjektViewController.h"

void ProjektViewController::Initialize() {
    Title = {"Projekt", "Project"};
    VisibleItems = Items::BackButton | Items::Title;
}
