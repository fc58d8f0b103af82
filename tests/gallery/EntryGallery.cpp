#include "EntryGallery.h"

REGISTER_COMPONENT(EntryGallery)
