#include "reference/ReadTable.h"

#include "engine/resources/XmlFile.h"

void ReadLines(std::string_view path, const std::function<void()>& begin,
               const std::function<bool(std::string_view name, std::string_view text)>& set) {
    const auto file = XmlFile::Read(std::string(path));
    if (!file) throw std::runtime_error("there is no table " + std::string(path));

    const auto setAll = [&](auto&& self, pugi::xml_node node) -> void {
        if (node == file->Root()) return;
        self(self, node.parent());
        for (const pugi::xml_attribute attribute : node.attributes())
            if (!set(attribute.name(), attribute.value()))
                file->Warn(node, std::string("can't take ") + attribute.name() + "=\"" + attribute.value() + '"');
    };
    const auto read = [&](auto&& self, pugi::xml_node group) -> void {
        for (const pugi::xml_node node : group.children()) {
            if (node.type() != pugi::node_element) continue;
            if (node.name() == std::string_view("Gruppe")) {
                self(self, node);
            } else {
                begin();
                setAll(setAll, node);
            }
        }
    };
    read(read, file->Root());
}
