#pragma once

// What the X server does besides. Its headers take common names, so nothing else is here.
namespace XServer {

void BeginScreenSaverAfterASecond();
bool IsScreenSaverOn();
void DestroyWindows();
void Click(unsigned long time);  // into the only window, at this time of the server, in milliseconds

}
