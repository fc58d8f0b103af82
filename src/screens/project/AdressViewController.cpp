#include "screens/project/AdressViewController.h"

#include "core/Messages.h"
#include "data/DataManager.h"
#include "data/DbManager.h"
#include "screens/project/Adressdaten.h"

void AdressViewController::Initialize() {
    FormViewController::Initialize({"Kontaktdaten", "Contact details"});
    // A second attempt: creating the address fails at the start of the app if the disk is full.
    if (!DataManager::UserAdresse) DataManager::InitManager();
    if (DataManager::UserAdresse)
        Find<Adressdaten>("Adressdaten")->Edit(*DataManager::UserAdresse);
    else
        Tell({"Ihre Adresse konnte nicht angelegt werden. " + DbManager::Failure.de,
              "Your address could not be created. " + DbManager::Failure.en},
             {"Fehler", "Error"});
}
