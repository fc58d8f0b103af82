#include "screens/project/AdressViewController.h"

#include "data/DataManager.h"
#include "screens/project/Adressdaten.h"

void AdressViewController::Initialize() {
    FormViewController::Initialize({"Kontaktdaten", "Contact details"});
    if (DataManager::UserAdresse)
        Find<Adressdaten>("Adressdaten")->Edit(*DataManager::UserAdresse);
}
