#include "engine/resources/Svg.h"

#include <stdexcept>

#include "engine/resources/Assets.h"
#include "engine/resources/XmlFile.h"
#include "engine/scene/FromText.h"

std::shared_ptr<Svg> Svg::Read(const std::string& path) {
    const auto file = Assets::File(path, EXTENSIONS);
    return file ? std::make_shared<Svg>(*file) : nullptr;
}

Svg::Svg(const std::filesystem::path& file) {
    const auto view = Parsed<vec4>(XmlFile(file).Root().attribute("viewBox").value());
    m_size = {view.z, view.w};
    if (!(m_size.x > 0 && m_size.y > 0)) throw std::invalid_argument("an icon without a size");
    m_text = Assets::Content(file);
}
