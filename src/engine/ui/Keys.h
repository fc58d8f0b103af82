#pragma once

// Who gets what is typed: the text that is being written, then the selected control, then all from the uppermost down,
// as touches do. Tab goes from one control to the next.
namespace Ui {

void HandleKeys();  // of this frame

}
