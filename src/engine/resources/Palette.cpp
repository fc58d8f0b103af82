#include "engine/resources/Palette.h"

#include "engine/resources/Load.h"
#include "engine/resources/XmlFile.h"
#include "engine/scene/FromText.h"

namespace {

std::vector<const char*>& UsedNames() {
    static std::vector<const char*> names;
    return names;
}

}

// Outside the unnamed namespace, as Assets::Load() writes the name of the type into warnings.
struct Colours {
    static constexpr std::string_view FOLDERS[] = {""};
    static std::shared_ptr<Colours> Read(const std::string& path) {
        // Defaults for the engine's own colours: "seam" for pressed controls and thin lines, "focus" for the text
        // cursor and the control that has the keyboard focus.
        NamedColours() = {{"seam", {0.8f, 0.8f, 0.8f}}, {"focus", {0, 0, 1}}};
        const auto file = Assets::File(path, XmlFile::EXTENSIONS) ? Load<XmlFile>(path) : nullptr;
        if (!file) return std::make_shared<Colours>();
        for (const pugi::xml_node node : file->Root().children("Color")) {
            const std::string name = node.attribute("name").value();
            if (const auto colour = Colour::Parse(node.attribute("value").value()))
                NamedColours()[name] = *colour;
            else
                file->Warn(node, "colour " + name + " can't be read");
        }
        for (const char* name : UsedNames())
            if (!NamedColours().contains(name)) file->Warn(file->Root(), std::string("no colour is named ") + name);
        return std::make_shared<Colours>();
    }
};

void ReadPalette() { Load<Colours>("styles"); }

PaletteName::PaletteName(const char* text) : Text(text) { UsedNames().push_back(text); }

PaletteColour::operator Colour() const {
    ReadPalette();
    const auto found = NamedColours().find(m_name->Text);
    return found == NamedColours().end() ? Colour() : found->second;
}
