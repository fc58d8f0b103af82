#include "reference/ReadTable.h"

#include <ranges>

#include "engine/resources/XmlFile.h"

void ReadEntries(std::string_view path, const std::function<void()>& begin,
                 const std::function<bool(std::string_view name, std::string_view text)>& set) {
    const auto file = XmlFile::Read(std::string(path));
    if (!file) throw std::runtime_error("there is no table " + std::string(path));
    for (const pugi::xpath_node& entry : file->Root().select_nodes(".//*[not(self::Gruppe)]")) {
        begin();
        std::vector<pugi::xml_node> elements;  // the element of the entry and its groups, from the inside out
        for (auto node = entry.node(); node != file->Root(); node = node.parent()) elements.push_back(node);
        for (const pugi::xml_node node : elements | std::views::reverse)
            for (const pugi::xml_attribute attribute : node.attributes())
                if (!set(attribute.name(), attribute.value()))
                    file->Warn(node, std::string("can't take ") + attribute.name() + "=\"" + attribute.value() + '"');
    }
}
