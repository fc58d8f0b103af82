#pragma once

// Calls to the X server for tests of the window. They have a file of their own because Xlib's headers define common
// names.
namespace XServer {

void BeginScreenSaverAfterASecond();
bool IsScreenSaverOn();
void FinishDrawing();  // waits until the server has drawn all that the app has sent
void DestroyWindows();
void SetTextDpi(int dpi);  // as desktops do, by a resource of the screen
unsigned long OnlyWindow();
void AskForClipboardAndLeave();
void FreeMissingPixmap();         // a request of the app that fails
void StrikeKey(const char* key);  // by its X11 name, in the only window

}
