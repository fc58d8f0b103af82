#pragma once

#include <filesystem>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

// An XML file of the assets that knows the line of each node, for messages. Some files are tables of resources, such as
// Load<XmlFile>("materials"): each child of the root describes one resource and has its path.
class XmlFile {
public:
    static constexpr std::string_view FOLDERS[] = {""};
    static constexpr std::string_view EXTENSIONS[] = {".xml"};
    static std::shared_ptr<XmlFile> Read(const std::string& path);

    // Throws if the file cannot be read; the message names the place of a syntax error.
    explicit XmlFile(const std::filesystem::path& file);

    pugi::xml_node Root() const { return m_document.document_element(); }
    // The child of the root whose attribute `path` has this value; an empty node if there is none.
    pugi::xml_node Line(std::string_view path) const;

    std::string Source(pugi::xml_node node) const { return Source(node.offset_debug()); }  // such as "materials.xml:12"
    void Warn(pugi::xml_node node, std::string_view text) const;

private:
    std::string Source(std::ptrdiff_t offset) const;

    std::string m_name;
    std::vector<std::ptrdiff_t> m_lineEnds;
    pugi::xml_document m_document;
};
