#include "engine/resources/XmlFile.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/DevLog.h"
#include "engine/resources/Assets.h"

std::shared_ptr<XmlFile> XmlFile::Read(const std::string& path) {
    const auto file = Assets::File(path, EXTENSIONS);
    return file ? std::make_shared<XmlFile>(*file) : nullptr;
}

XmlFile::XmlFile(const std::filesystem::path& file) : m_name(file.filename().string()) {
    const std::string text = Assets::Content(file);
    for (auto end = text.find('\n'); end != text.npos; end = text.find('\n', end + 1)) m_lineEnds.push_back(end);
    const auto result = m_document.load_buffer(text.data(), text.size());
    if (!result) throw std::runtime_error(Source(result.offset) + ": " + result.description());
}

pugi::xml_node XmlFile::Line(std::string_view path) const {
    const std::string plain = Assets::Plain(path);
    return Root().find_child(
        [&](pugi::xml_node node) { return Assets::Plain(node.attribute("path").value()) == plain; });
}

void XmlFile::Warn(pugi::xml_node node, std::string_view text) const {
    DevLog::Warning(Source(node) + ": " + std::string(text));
}

std::string XmlFile::Source(std::ptrdiff_t offset) const {
    const auto line = std::ranges::lower_bound(m_lineEnds, offset);
    return m_name + ":" + std::to_string(1 + (line - m_lineEnds.begin()));
}
