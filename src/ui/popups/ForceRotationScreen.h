#pragma once

// Covers the screen and asks the user to turn the device to landscape.
namespace ForceRotationScreen {

void ShowScreen();
void HideScreen();
bool IsActive();

}
