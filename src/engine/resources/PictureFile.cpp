// The members of Picture that decode and encode JPEG and PNG files, and rasterise SVG files.
#include <SDL_image.h>

#include <algorithm>
#include <csetjmp>
#include <cstdio>
#include <cstring>
#include <memory>
#include <stdexcept>

#include <jpeglib.h>  // needs <cstdio> before it

#include "engine/base/DevLog.h"
#include "engine/resources/Picture.h"

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

constexpr std::string_view JPEG = "\xFF\xD8\xFF";
constexpr double MOST_PIXELS = 200e6;  // a tiny damaged file may claim a size that exceeds any memory

// What is read from a picture file before its pixels are decoded.
struct Header {
    glm::ivec2 Size{0};
    int Orientation = 1;   // EXIF orientation from 1 to 8; 1 is upright
    bool IsWhole = false;  // the file is not cut off
};

class Reader {
public:
    explicit Reader(std::string_view file) : m_file(file) {}

    Header Jpeg() const {
        Header header;
        for (std::size_t at = 2; Byte(at) == 0xFF;) {
            const unsigned kind = Byte(at + 1);
            if (kind == 0xFF) {  // a fill byte before a marker
                ++at;
                continue;
            }
            if (kind == 0xD9) {  // end of the image
                header.IsWhole = true;
                break;
            }
            const bool isFrame = kind >= 0xC0 && kind <= 0xCF && kind != 0xC4 && kind != 0xC8 && kind != 0xCC;
            if (isFrame && header.Size == glm::ivec2(0)) header.Size = {Two(at + 7), Two(at + 5)};
            if (kind == 0xE1 && m_file.substr(at + 4).starts_with(std::string_view("Exif\0\0", 6)))
                header.Orientation = Exif(at + 10);
            at += 2 + Two(at + 2);
            if (kind == 0xDA) at = EndOfScan(at);
        }
        return header;
    }
    Header Png() const { return {.Size = {Four(16), Four(20)}, .IsWhole = true}; }  // the decoder detects a missing end

private:
    unsigned Byte(std::size_t at) const { return at < m_file.size() ? (unsigned char)m_file[at] : 0u; }
    unsigned Two(std::size_t at, bool little = false) const {
        return little ? Byte(at) | Byte(at + 1) << 8 : Byte(at) << 8 | Byte(at + 1);
    }
    unsigned Four(std::size_t at, bool little = false) const {
        return little ? Two(at, true) | Two(at + 2, true) << 16 : Two(at) << 16 | Two(at + 2);
    }

    int Exif(std::size_t start) const {
        const bool little = Byte(start) == 'I';
        const std::size_t table = start + Four(start + 4, little);
        for (unsigned entry = 0; entry < Two(table, little); ++entry)
            if (const std::size_t at = table + 2 + entry * 12; Two(at, little) == 0x0112) {
                const int value = Two(at + 8, little);
                return value >= 1 && value <= 8 ? value : 1;
            }
        return 1;
    }

    // Skips the compressed pixels, in which every FF is followed by 0 or by the number of a restart marker.
    std::size_t EndOfScan(std::size_t at) const {
        while ((at = m_file.find('\xFF', at)) != m_file.npos) {
            const unsigned next = Byte(at + 1);
            if (next != 0 && (next < 0xD0 || next > 0xD7)) break;
            at += 2;
        }
        return at;
    }

    std::string_view m_file;
};

struct JpegErrors : jpeg_error_mgr {
    std::jmp_buf Back;
};

// If `longest` is given, decodes at the smallest scale that suffices for it. That saves most of the time, as a photo
// has hundreds of times the pixels of its thumbnail.
bool ReadJpeg(std::string_view file, int longest, Picture& picture) {
    jpeg_decompress_struct jpeg{};
    const std::unique_ptr<jpeg_decompress_struct, decltype(&jpeg_destroy_decompress)> end(&jpeg,
                                                                                          jpeg_destroy_decompress);
    JpegErrors errors;
    jpeg.err = jpeg_std_error(&errors);
    errors.error_exit = [](j_common_ptr common) { std::longjmp(static_cast<JpegErrors*>(common->err)->Back, 1); };
    errors.output_message = [](j_common_ptr) {};
    if (setjmp(errors.Back)) return false;
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(file.data()), file.size());
    jpeg_read_header(&jpeg, TRUE);
    const bool isForPrint = jpeg.num_components == 4;  // inverted CMYK: 0 is full ink
    jpeg.out_color_space = isForPrint ? JCS_CMYK : JCS_EXT_RGBA;
    const int longer = int(std::max(jpeg.image_width, jpeg.image_height));
    while (longest > 0 && jpeg.scale_denom < 8 && longer / int(jpeg.scale_denom * 2) >= longest) jpeg.scale_denom *= 2;
    jpeg_start_decompress(&jpeg);
    picture = Picture(int(jpeg.output_width), int(jpeg.output_height));
    while (jpeg.output_scanline < jpeg.output_height) {
        const std::size_t below = jpeg.output_height - 1 - jpeg.output_scanline;
        JSAMPROW row = picture.Data() + below * jpeg.output_width * 4;
        jpeg_read_scanlines(&jpeg, &row, 1);
        for (JSAMPROW pixel = row; isForPrint && pixel < row + jpeg.output_width * 4; pixel += 4) {
            for (int colour = 0; colour < 3; ++colour) pixel[colour] = JSAMPLE(pixel[colour] * pixel[3] / 255);
            pixel[3] = 255;
        }
    }
    return true;
}

template <class Load>
bool ReadWith(Load load, std::string_view file, Picture& picture) {
    SDL_RWops* stream = SDL_RWFromConstMem(file.data(), int(file.size()));
    const Surface loaded(load(stream), SDL_FreeSurface);
    SDL_RWclose(stream);
    const Surface surface(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                          SDL_FreeSurface);
    if (!surface) {
        DevLog::Info(std::string("a picture cannot be read: ") + SDL_GetError());
        return false;
    }
    const std::size_t row = std::size_t(surface->w) * 4;
    picture = Picture(surface->w, surface->h);
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(picture.Data() + row * (surface->h - 1 - y),
                    static_cast<unsigned char*>(surface->pixels) + std::size_t(y) * surface->pitch, row);
    return true;
}

// Maps a pixel of the upright picture to that of the stored one: swaps x and y, then mirrors.
struct Turn {
    bool Swap, MirrorX, MirrorY;
};
// For the EXIF orientations from 1 to 8.
constexpr Turn TURNS[] = {{false, false, false}, {false, true, false}, {false, true, true}, {false, false, true},
                          {true, false, false},  {true, false, true},  {true, true, true},  {true, true, false}};

// An SDL output stream into a string, which grows as needed. SDL itself only has buffers of fixed size.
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
    const bool jpeg = file.starts_with(JPEG), png = file.starts_with("\x89PNG");
    if (!jpeg && !png) return false;
    const Header header = jpeg ? Reader(file).Jpeg() : Reader(file).Png();
    if (!header.IsWhole || double(header.Size.x) * header.Size.y > MOST_PIXELS) {
        DevLog::Info(header.IsWhole ? "a picture is larger than any camera makes it" : "a picture is cut off");
        return false;
    }
    Picture stored;
    if (jpeg ? !ReadJpeg(file, longest, stored) : !ReadWith(IMG_LoadPNG_RW, file, stored)) return false;
    stored.m_originalSize = header.Size;
    const int longer = std::max(header.Size.x, header.Size.y);
    if (longest > 0 && longer > longest)
        stored = stored.Shrunk(glm::max(glm::ivec2(vec2(header.Size) * float(longest) / float(longer) + 0.5f), 1));

    if (header.Orientation == 1) {
        *this = std::move(stored);
        return true;
    }
    const Turn turn = TURNS[header.Orientation - 1];
    const auto turned = [&](glm::ivec2 size) { return turn.Swap ? glm::ivec2(size.y, size.x) : size; };
    const glm::ivec2 size = turned(stored.m_size);
    Picture upright(size.x, size.y);
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x) {
            // The EXIF orientation assumes rows that are counted from the top.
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

Picture Picture::OfSvg(std::string_view file, glm::ivec2 size) {
    Picture picture;
    if (size.x > 0 && size.y > 0)
        ReadWith([size](SDL_RWops* stream) { return IMG_LoadSizedSVG_RW(stream, size.x, size.y); }, file, picture);
    return picture;
}

std::string Picture::AsJpeg(std::string_view file, int longest) {
    if (file.starts_with(JPEG)) {
        const Header header = Reader(file).Jpeg();
        const bool fits = longest == 0 || std::max(header.Size.x, header.Size.y) <= longest;
        if (header.IsWhole && header.Orientation == 1 && fits) return std::string(file);
    }
    Picture picture;
    if (!picture.Decode(file, longest)) return "";
    for (std::size_t i = 0; i < picture.m_bytes.size(); ++i)  // puts the picture on white, as JPEG has no alpha
        picture.m_bytes[i] = 255 - (255 - picture.m_bytes[i]) * picture.m_bytes[i | 3] / 255;
    return picture.EncodeJpeg(90);
}

std::string Picture::EncodeJpeg(int quality) const {
    return Encode(*this, [quality](SDL_Surface* surface, SDL_RWops* stream) {
        return IMG_SaveJPG_RW(surface, stream, 0, std::clamp(quality, 1, 100));
    });
}

std::string Picture::EncodePng() const {
    return Encode(*this, [](SDL_Surface* surface, SDL_RWops* stream) { return IMG_SavePNG_RW(surface, stream, 0); });
}
