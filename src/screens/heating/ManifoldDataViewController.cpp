#include "screens/heating/ManifoldDataViewController.h"

#include "screens/room/PropertyScreens.h"

static const PropertyScreen<ManifoldDataViewController, Verteiler> MANIFOLD;
