#pragma once

// Sends keys and typed text to components: to the input field that is being edited, then to the selected control, then
// to all others from the topmost down. Tab, if no component takes it, selects the next control.
namespace Ui {

void HandleKeys();  // called once per frame

}
