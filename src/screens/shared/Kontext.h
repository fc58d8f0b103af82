#pragma once

#include "base/EnumClasses.h"
#include "base/I18n.h"

// Names of the sections of the app in which photos and notes are made.
namespace Kontext {

const I18n_String& TextOf(ProgrammKontext kontext);  // empty for the project as a whole

// The title of a screen with `count` photos or notes: "13 Fotos", "1 Notiz (Dach)".
I18n_String Title(int count, ProgrammKontext kontext, const I18n_String& one, const I18n_String& several);

}
