#include "editor/Tool.h"

#include "editor/KameraMovement.h"

void Tool::Drag(const Finger& from, const Finger& to) { KameraMovement::Instance()->Drag(from.Pixel, to.Pixel); }
