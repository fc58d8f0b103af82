#include "screens/room/data/WallDataViewController.h"

#include "screens/room/PropertyScreens.h"

static const PropertyScreen<WallDataViewController, Wand> WALL;
