#pragma once

#include <filesystem>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

// An XML file of the assets, which can tell in which line something stands. Load<XmlFile>("materials") is such a table:
// one line a thing, with its path.
class XmlFile {
public:
    static constexpr std::string_view HOMES[] = {""};
    static constexpr std::string_view ENDINGS[] = {".xml"};
    static std::shared_ptr<XmlFile> Read(const std::string& path);

    // Throws with file and line when it cannot be read.
    explicit XmlFile(const std::filesystem::path& file);

    pugi::xml_node Root() const { return m_document.document_element(); }
    // The child of the root with this path; an empty node if there is none.
    pugi::xml_node Line(std::string_view path) const;

    std::string Place(pugi::xml_node node) const { return Place(node.offset_debug()); }  // "materials.xml:12"
    void Warn(pugi::xml_node node, std::string_view text) const;

private:
    std::string Place(std::ptrdiff_t offset) const;

    std::string m_name;
    std::vector<std::ptrdiff_t> m_lineEnds;
    pugi::xml_document m_document;
};
