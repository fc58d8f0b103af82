#pragma once

#include "base/EnumClasses.h"
#include "base/I18n.h"

// What photos and notes are called by the section of the app in which they were made.
namespace Kontext {

const I18n_String& TextOf(ProgrammKontext kontext);  // empty for the project as a whole

// The title of a screen that shows so many of them: "13 Fotos", "1 Notiz (Dach)".
I18n_String Title(int count, ProgrammKontext kontext, const I18n_String& one, const I18n_String& several);

}
