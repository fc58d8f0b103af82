#pragma once

// What the X server does besides. Its headers take common names, so nothing else is here.
namespace XServer {

void BeginScreenSaverAfterASecond();
bool IsScreenSaverOn();
void DestroyWindows();
void SetTextDpi(int dpi);  // as desktops do, by a resource of the screen
unsigned long OnlyWindow();
void AskForClipboardAndLeave();
void StrikeKey(const char* key);  // by its X11 name, in the only window

}
