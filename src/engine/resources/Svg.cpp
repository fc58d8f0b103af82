#include "engine/resources/Svg.h"

#include <charconv>
#include <stdexcept>

#include "engine/resources/Assets.h"
#include "engine/resources/FreeType.h"
#include "engine/resources/XmlFile.h"
#include FT_OUTLINE_H

namespace {

// The commands of a path and the numbers between them.
class Scanner {
public:
    explicit Scanner(std::string_view text) : m_at(text.data()), m_end(m_at + text.size()) { Skip(); }

    bool Done() const { return m_at == m_end; }
    bool AtLetter() const { return !Done() && ((*m_at >= 'a' && *m_at <= 'z') || (*m_at >= 'A' && *m_at <= 'Z')); }
    char Letter() {
        const char letter = *m_at++;
        Skip();
        return letter;
    }
    float Number() {
        float number = 0;
        if (m_at != m_end && *m_at == '+') ++m_at;
        const auto [next, error] = std::from_chars(m_at, m_end, number);
        if (error != std::errc()) throw std::invalid_argument("a number is missing in a path");
        m_at = next;
        Skip();
        return number;
    }

private:
    void Skip() {
        while (m_at != m_end && (*m_at == ' ' || *m_at == ',' || *m_at == '\n' || *m_at == '\t' || *m_at == '\r'))
            ++m_at;
    }
    const char* m_at;
    const char* m_end;
};

Colour FillOf(pugi::xml_node path) {
    for (pugi::xml_node node = path; node; node = node.parent())
        if (const pugi::xml_attribute fill = node.attribute("fill")) {
            std::string text = fill.value();
            if (text.size() == 4 && text[0] == '#')  // "#fff"
                text = {'#', text[1], text[1], text[2], text[2], text[3], text[3]};
            if (const auto colour = Colour::Parse(text)) return *colour;
            throw std::invalid_argument("'" + text + "' is no colour");
        }
    return {0, 0, 0, 1};
}

}

std::shared_ptr<Svg> Svg::Read(const std::string& path) {
    const auto file = Assets::File(path, ENDINGS);
    return file ? std::make_shared<Svg>(XmlFile(*file)) : nullptr;
}

Svg::Svg(const XmlFile& file) {
    const auto view = NumbersAs<vec4>(file.Root().attribute("viewBox").value());
    m_view = {{view.x, view.y}, {view.z, view.w}};
    if (!(m_view.Size.x > 0 && m_view.Size.y > 0)) throw std::invalid_argument("an icon without a size");
    for (const auto& found : file.Root().select_nodes(".//path")) try {
            Path path = Parse(found.node().attribute("d").value());
            path.Fill = FillOf(found.node());
            m_paths.push_back(std::move(path));
        } catch (const std::exception& error) {
            throw std::runtime_error(file.Place(found.node()) + ": " + error.what());
        }
}

Svg::Path Svg::Parse(std::string_view commands) {
    Path path;
    Scanner scanner(commands);
    vec2 pen(0), start(0);
    const auto add = [&](vec2 point, char tag) {
        path.Points.push_back(point);
        path.Tags.push_back(tag);
    };
    const auto close = [&] {
        const int last = int(path.Points.size()) - 1;
        if (last >= 0 && (path.Ends.empty() || path.Ends.back() < last)) path.Ends.push_back(last);
    };
    char command = 0;
    while (!scanner.Done()) {
        if (scanner.AtLetter())
            command = scanner.Letter();
        else if (command == 'm' || command == 'M')
            --command;  // further pairs are lines: l or L
        else if (!command || command == 'z' || command == 'Z')
            throw std::invalid_argument("a command is missing in a path");
        const bool relative = command >= 'a';
        const vec2 base = relative ? pen : vec2(0);
        const auto point = [&] {
            const float x = scanner.Number();
            return base + vec2(x, scanner.Number());
        };
        const char kind = relative ? command : char(command + 'a' - 'A');
        if (path.Points.empty() && kind != 'm') throw std::invalid_argument("a path that does not begin with M");
        if (kind == 'z') {
            close();
            pen = start;
            continue;
        }
        if (kind == 'm') {
            close();
            start = pen = point();
            add(pen, FT_CURVE_TAG_ON);
            continue;
        }
        // After Z a contour may go on from where the last one began.
        if (!path.Ends.empty() && path.Ends.back() == int(path.Points.size()) - 1) add(pen, FT_CURVE_TAG_ON);
        switch (kind) {
            case 'l': pen = point(); break;
            case 'h': pen.x = base.x + scanner.Number(); break;
            case 'v': pen.y = base.y + scanner.Number(); break;
            case 'c':
                add(point(), FT_CURVE_TAG_CUBIC);
                add(point(), FT_CURVE_TAG_CUBIC);
                pen = point();
                break;
            default: throw std::invalid_argument(std::string("the path command '") + command + "' is not known");
        }
        add(pen, FT_CURVE_TAG_ON);
    }
    close();
    if (path.Points.size() > 32767) throw std::invalid_argument("a path with too many points");
    return path;
}

Picture Svg::Draw(glm::ivec2 size) const {
    Picture picture(size.x, size.y);
    if (picture.Empty()) return picture;
    const float scale = std::min(float(size.x) / m_view.Size.x, float(size.y) / m_view.Size.y);
    const vec2 margin = (vec2(size) - m_view.Size * scale) * 0.5f;

    std::vector<unsigned char> coverage(std::size_t(size.x) * size.y);
    FT_Bitmap bitmap{};
    bitmap.width = size.x;
    bitmap.rows = size.y;
    bitmap.pitch = -size.x;  // row 0 at the bottom
    bitmap.buffer = coverage.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;

    for (const Path& path : m_paths) {
        if (path.Points.empty()) continue;
        std::vector<FT_Vector> points;
        for (const vec2 point : path.Points) {
            const vec2 pixel = (point - m_view.Low) * scale + margin;
            points.push_back({std::lround(pixel.x * 64), std::lround((size.y - pixel.y) * 64)});
        }
        std::vector<char> tags = path.Tags;
        std::vector<short> ends(path.Ends.begin(), path.Ends.end());
        FT_Outline outline{short(ends.size()), short(points.size()), points.data(),
                           tags.data(),        ends.data(),          FT_OUTLINE_EVEN_ODD_FILL};
        std::ranges::fill(coverage, 0);
        if (FT_Outline_Get_Bitmap(FreeType(), &outline, &bitmap)) throw std::runtime_error("an icon cannot be drawn");

        // Over what the paths before have drawn.
        unsigned char* pixel = picture.Data();
        for (const unsigned char covered : coverage) {
            const float share = covered / 255.0f * path.Fill.A, below = pixel[3] / 255.0f * (1 - share);
            if (const float alpha = share + below; share > 0) {
                const float fill[] = {path.Fill.R, path.Fill.G, path.Fill.B};
                for (int i = 0; i < 3; ++i) pixel[i] = std::lround((fill[i] * 255 * share + pixel[i] * below) / alpha);
                pixel[3] = std::lround(alpha * 255);
            }
            pixel += 4;
        }
    }
    return picture;
}
