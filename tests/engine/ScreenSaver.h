#pragma once

// That of the X server. Its headers take common names, so nothing else is here.
namespace ScreenSaver {

void BeginAfterASecond();
bool IsOn();

}
