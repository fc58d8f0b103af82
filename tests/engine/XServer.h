#pragma once

// What the X server does besides. Its headers take common names, so nothing else is here.
namespace XServer {

void BeginScreenSaverAfterASecond();
bool IsScreenSaverOn();
void DestroyWindows();
unsigned long OnlyWindow();
void AskForClipboardAndLeave();

}
