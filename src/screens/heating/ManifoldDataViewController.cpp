#include "screens/heating/ManifoldDataViewController.h"

#include "model/heating/Heizung.h"
#include "screens/room/PropertyScreens.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"

static const PropertyScreen<ManifoldDataViewController, Verteiler> ENTRY;

void ManifoldDataViewController::Initialize(Verteiler& manifold) {
    m_verteiler = manifold;
    Bind(Find<InputField>("InputBezeichnung"), manifold.Bezeichnung);
    Bind(
        Find<SelectionField>("SelectionInnendurchmesser"), manifold.Innendurchmesser,
        [] { return std::vector{15, 16, 17, 18, 19, 20, 22, 24, 25, 26, 27, 31, 33, 36, 39, 40, 42, 44, 52, 53, 56}; },
        InMm);
    Bind(Find<CustomInput>("InputZuleitung"), manifold.Zuleitung);
    Edit(manifold, manifold.Bezeichnung);
}

void ManifoldDataViewController::Update() {
    Find<CustomInput>("InputAnschlusszahl")->SetValue(double(m_verteiler->Heizungen.size()));
}
