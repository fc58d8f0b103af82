#pragma once

#include <ft2build.h>
#include FT_FREETYPE_H

// FreeType as fonts and vector icons share it.
FT_Library FreeType();
