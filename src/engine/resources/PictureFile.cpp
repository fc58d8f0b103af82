// Pictures from and to the bytes of JPEG and PNG files.
#include <SDL_image.h>

#include <algorithm>
#include <cstring>
#include <memory>
#include <stdexcept>

#include "engine/base/DevLog.h"
#include "engine/resources/Picture.h"

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// How a camera held the picture, as its EXIF data say: 1 to 8, 1 is upright.
int Orientation(std::string_view jpeg) {
    const auto byte = [&](std::size_t at) { return at < jpeg.size() ? (unsigned char)jpeg[at] : 0u; };
    std::size_t at = 2;
    while (byte(at) == 0xFF && byte(at + 1) != 0xDA) {
        const std::size_t length = byte(at + 2) << 8 | byte(at + 3);
        if (byte(at + 1) == 0xE1 && jpeg.substr(at + 4).starts_with(std::string_view("Exif\0\0", 6))) {
            const std::size_t start = at + 10;
            const bool little = byte(start) == 'I';
            const auto two = [&](std::size_t i) {
                return little ? byte(i) | byte(i + 1) << 8 : byte(i) << 8 | byte(i + 1);
            };
            const auto four = [&](std::size_t i) {
                return little ? two(i) | two(i + 2) << 16 : two(i) << 16 | two(i + 2);
            };
            const std::size_t table = start + four(start + 4);
            for (unsigned entry = 0; entry < two(table); ++entry)
                if (const std::size_t i = table + 2 + entry * 12; two(i) == 0x0112) {
                    const int value = two(i + 8);
                    return value >= 1 && value <= 8 ? value : 1;
                }
        }
        if (length < 2) break;
        at += 2 + length;
    }
    return 1;
}

struct Turn {
    bool Swap, MirrorX, MirrorY;  // where a pixel of the upright picture stands in the stored one
};
constexpr Turn TURNS[] = {{false, false, false}, {false, true, false}, {false, true, true}, {false, false, true},
                          {true, false, false},  {true, false, true},  {true, true, true},  {true, true, false}};

// SDL writes into a buffer of fixed size, so this one grows.
struct Sink {
    SDL_RWops Stream{};
    std::string Bytes;
    std::size_t At = 0;

    Sink() {
        Stream.hidden.unknown.data1 = this;
        Stream.write = [](SDL_RWops* stream, const void* bytes, size_t size, size_t count) {
            Sink& sink = Of(stream);
            if (sink.At + size * count > sink.Bytes.size()) sink.Bytes.resize(sink.At + size * count);
            std::memcpy(sink.Bytes.data() + sink.At, bytes, size * count);
            sink.At += size * count;
            return count;
        };
        Stream.seek = [](SDL_RWops* stream, Sint64 offset, int whence) {
            Sink& sink = Of(stream);
            const Sint64 base = whence == RW_SEEK_SET ? 0 : whence == RW_SEEK_CUR ? sink.At : sink.Bytes.size();
            return Sint64(sink.At = std::max<Sint64>(base + offset, 0));
        };
        Stream.size = [](SDL_RWops* stream) { return Sint64(Of(stream).Bytes.size()); };
        Stream.close = [](SDL_RWops*) { return 0; };
    }
    static Sink& Of(SDL_RWops* stream) { return *static_cast<Sink*>(stream->hidden.unknown.data1); }
};

template <class Save>
std::string Encode(const Picture& picture, Save save) {
    if (picture.Empty()) throw std::invalid_argument("an empty picture cannot be stored");
    const int row = picture.Width() * 4;
    std::string topDown(std::size_t(row) * picture.Height(), 0);
    for (int y = 0; y < picture.Height(); ++y)
        std::memcpy(&topDown[std::size_t(row) * y], picture.Data() + std::size_t(row) * (picture.Height() - 1 - y),
                    row);
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(topDown.data(), picture.Width(), picture.Height(), 32, row,
                                                             SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    Sink sink;
    if (!surface || save(surface.get(), &sink.Stream) != 0)
        throw std::runtime_error(std::string("the picture cannot be encoded: ") + SDL_GetError());
    return std::move(sink.Bytes);
}

}

bool Picture::Decode(std::string_view file, int longest) {
    const bool jpeg = file.starts_with("\xFF\xD8\xFF"), png = file.starts_with("\x89PNG");
    if (!jpeg && !png) return false;
    SDL_RWops* stream = SDL_RWFromConstMem(file.data(), int(file.size()));
    const Surface loaded(jpeg ? IMG_LoadJPG_RW(stream) : IMG_LoadPNG_RW(stream), SDL_FreeSurface);
    SDL_RWclose(stream);
    const Surface surface(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                          SDL_FreeSurface);
    if (!surface) {
        DevLog::Warning(std::string("a picture cannot be read: ") + SDL_GetError());
        return false;
    }
    Picture stored(surface->w, surface->h);
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(stored.Data() + stored.Offset(0, surface->h - 1 - y),
                    static_cast<unsigned char*>(surface->pixels) + std::size_t(y) * surface->pitch, surface->w * 4);

    const int longer = std::max(surface->w, surface->h);
    if (longest > 0 && longer > longest)
        stored = stored.Shrunk(glm::max(glm::ivec2(vec2(stored.m_size) * float(longest) / float(longer) + 0.5f), 1));

    const int orientation = jpeg ? Orientation(file) : 1;
    if (orientation == 1) {
        *this = std::move(stored);
        return true;
    }
    const Turn turn = TURNS[orientation - 1];
    const auto turned = [&](glm::ivec2 size) { return turn.Swap ? glm::ivec2(size.y, size.x) : size; };
    const glm::ivec2 size = turned(stored.m_size);
    Picture upright(size.x, size.y);
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x) {
            // Counted from the top, as the stored number means it.
            glm::ivec2 from = turned({x, size.y - 1 - y});
            if (turn.MirrorX) from.x = stored.Width() - 1 - from.x;
            if (turn.MirrorY) from.y = stored.Height() - 1 - from.y;
            std::memcpy(&upright.m_bytes[upright.Offset(x, y)],
                        &stored.m_bytes[stored.Offset(from.x, stored.Height() - 1 - from.y)], 4);
        }
    upright.m_originalSize = turned(stored.m_originalSize);
    *this = std::move(upright);
    return true;
}

std::string Picture::EncodeJpeg(int quality) const {
    return Encode(*this, [quality](SDL_Surface* surface, SDL_RWops* stream) {
        return IMG_SaveJPG_RW(surface, stream, 0, std::clamp(quality, 1, 100));
    });
}

std::string Picture::EncodePng() const {
    return Encode(*this, [](SDL_Surface* surface, SDL_RWops* stream) { return IMG_SavePNG_RW(surface, stream, 0); });
}
