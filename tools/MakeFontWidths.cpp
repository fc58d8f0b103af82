// Generates a table with the character widths of the standard PDF fonts, from the metrics of free fonts with the same
// widths: MakeFontWidths /usr/share/fonts/type1/urw-base35 FontWidths.cpp

#include <fstream>
#include <iostream>
#include <map>
#include <sstream>

namespace {

// In the order of predefinedFont.
constexpr const char* FONTS[] = {
    "NimbusSans-Regular",   "NimbusSans-Bold",   "NimbusSans-Italic",   "NimbusSans-BoldItalic",
    "NimbusMonoPS-Regular", "NimbusMonoPS-Bold", "NimbusMonoPS-Italic", "NimbusMonoPS-BoldItalic",
    "NimbusRoman-Regular",  "NimbusRoman-Bold",  "NimbusRoman-Italic",  "NimbusRoman-BoldItalic",
};

// The names of the characters in WinAnsiEncoding from code 32 on. Unused codes are shown as a bullet.
constexpr const char* CHARACTERS = R"(
space exclam quotedbl numbersign dollar percent ampersand quotesingle parenleft parenright asterisk plus comma hyphen
period slash zero one two three four five six seven eight nine colon semicolon less equal greater question
at A B C D E F G H I J K L M N O P Q R S T U V W X Y Z bracketleft backslash bracketright asciicircum underscore
grave a b c d e f g h i j k l m n o p q r s t u v w x y z braceleft bar braceright asciitilde bullet
Euro bullet quotesinglbase florin quotedblbase ellipsis dagger daggerdbl circumflex perthousand Scaron guilsinglleft OE
bullet Zcaron bullet bullet quoteleft quoteright quotedblleft quotedblright bullet endash emdash tilde trademark scaron
guilsinglright oe bullet zcaron Ydieresis
space exclamdown cent sterling currency yen brokenbar section dieresis copyright ordfeminine guillemotleft logicalnot
hyphen registered macron degree plusminus twosuperior threesuperior acute mu paragraph periodcentered cedilla
onesuperior ordmasculine guillemotright onequarter onehalf threequarters questiondown
Agrave Aacute Acircumflex Atilde Adieresis Aring AE Ccedilla Egrave Eacute Ecircumflex Edieresis Igrave Iacute
Icircumflex Idieresis Eth Ntilde Ograve Oacute Ocircumflex Otilde Odieresis multiply Oslash Ugrave Uacute Ucircumflex
Udieresis Yacute Thorn germandbls
agrave aacute acircumflex atilde adieresis aring ae ccedilla egrave eacute ecircumflex edieresis igrave iacute
icircumflex idieresis eth ntilde ograve oacute ocircumflex otilde odieresis divide oslash ugrave uacute ucircumflex
udieresis yacute thorn ydieresis)";

// Reads widths by character name from lines such as "C 65 ; WX 667 ; N A ; B 17 0 653 729 ;".
std::map<std::string, int> Read(const std::string& path) {
    std::ifstream file(path);
    std::map<std::string, int> widths;
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line);
        std::string c, code, end, wx, n, name;
        int width;
        if (words >> c >> code >> end >> wx >> width >> end >> n >> name && c == "C" && wx == "WX")
            widths[name] = width;
    }
    return widths;
}

}

int main(int, char** arguments) try {
    std::ostringstream table;
    table << "extern const unsigned short FONT_WIDTHS[12][256] = {\n";
    for (const char* font : FONTS) {
        const auto widths = Read(std::string(arguments[1]) + "/" + font + ".afm");
        table << "{";
        for (int i = 0; i < 32; ++i) table << widths.at("space") << ",";
        std::istringstream characters(CHARACTERS);
        for (std::string name; characters >> name;) table << widths.at(name) << ",";
        table << "},\n";
    }
    std::ofstream(arguments[2]) << table.str() << "};\n";
} catch (const std::exception&) {
    std::cerr << "the metrics of a font in " << arguments[1] << " are missing or incomplete\n";
    return 1;
}
