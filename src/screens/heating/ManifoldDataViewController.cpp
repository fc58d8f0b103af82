#include "screens/heating/ManifoldDataViewController.h"

#include "screens/heating/PlantFields.h"
#include "screens/room/PropertyScreens.h"
#include "ui/Bind.h"

static const PropertyScreen<ManifoldDataViewController, Verteiler> ENTRY;

void ManifoldDataViewController::Initialize(Verteiler& manifold) {
    m_verteiler = manifold;
    Bind(Find<InputField>("InputBezeichnung"), manifold.Bezeichnung);
    PlantFields::BindInnendurchmesser(Find<SelectionField>("SelectionInnendurchmesser"), manifold);
    Bind(Find<CustomInput>("InputZuleitung"), manifold.Zuleitung);
    Edit(manifold, manifold.Bezeichnung);
}

void ManifoldDataViewController::Update() {
    Find<CustomInput>("InputAnschlusszahl")->SetValue(double(m_verteiler->Heizungen.size()));
}
