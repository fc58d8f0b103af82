// Implements Gl::Bind: uploads textures to the graphics card when they are first drawn, and selects their filters.
#include <algorithm>
#include <bit>

#include "engine/draw/Draw.h"
#include "engine/draw/Gl.h"

namespace Gl {
namespace {

// Constants of the extension EXT_texture_filter_anisotropic.
constexpr GLenum MAX_ANISOTROPY = 0x84FE, MOST_MAX_ANISOTROPY = 0x84FF;

using Bytes = std::vector<unsigned char>;

Bytes Premultiplied(const Picture& picture) {
    const unsigned char* from = picture.Data();
    Bytes pixels(from, from + std::size_t(picture.Width()) * picture.Height() * 4);
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        if (const unsigned alpha = pixels[i + 3]; alpha != 255)
            for (std::size_t j = i; j < i + 3; ++j) pixels[j] = (pixels[j] * alpha + 127) / 255;
    return pixels;
}

// Uploads the mip maps of the bound texture. glGenerateMipmap could make them too, but with software rendering its
// first call takes a third of the app's start.
void UploadMipMaps(Bytes pixels, glm::ivec2 size) {
    for (int level = 1; size != glm::ivec2(1); ++level) {
        const glm::ivec2 half = glm::max(size / 2, 1), next = glm::min(size - 1, 1);
        const std::size_t right = std::size_t(next.x) * 4, up = std::size_t(next.y) * size.x * 4;
        auto to = pixels.begin();  // works in place: pixels are read before they are overwritten
        for (int y = 0; y < half.y; ++y)
            for (int x = 0; x < half.x; ++x) {
                const unsigned char* from = &pixels[(std::size_t(2 * y) * size.x + 2 * x) * 4];
                for (const unsigned char* end = from + 4; from < end; ++from)
                    *to++ = (from[0] + from[right] + from[up] + from[up + right] + 2) / 4;
            }
        size = half;
        glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    }
}

// Binds a texture and uploads its new pixels to the graphics card.
void BindAndUpload(Texture& texture) {
    const bool isNew = !texture.GpuCopy();
    const auto name = isNew ? std::make_shared<Name>(glGenTextures, glDeleteTextures)
                            : std::static_pointer_cast<Name>(texture.GpuCopy());
    glBindTexture(GL_TEXTURE_2D, *name);
    auto [low, high] = texture.TakeReplaced();
    const glm::ivec2 whole = texture.Size();
    if (isNew) {
        // Reserves the memory of all levels at once: graphics drivers would copy the texture for each further one.
        const int levels = texture.IsPage() ? 1 : std::bit_width(unsigned(std::max(whole.x, whole.y)));
        glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, whole.x, whole.y);
        // Of an atlas page, only the area in use is uploaded, so that the first frame comes sooner.
        if (!texture.IsPage()) {
            Bytes pixels = Premultiplied(texture.Pixels());
            glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, whole.x, whole.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
            UploadMipMaps(std::move(pixels), whole);
        }
        texture.SetGpuCopy(name);
        if (!texture.IsPage()) return;
    }
    if (low.x < high.x) {
        // Adds a border of one pixel, which linear filtering reads too.
        low = glm::max(low - 1, glm::ivec2(0));
        high = glm::min(high + 1, whole);
        const glm::ivec2 size = high - low;
        glTexSubImage2D(GL_TEXTURE_2D, 0, low.x, low.y, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE,
                        Premultiplied(texture.Pixels().Part(low, size)).data());
    }
}

Texture& White() {
    static Texture& white = *new Texture(Picture(1, 1, Colour()));
    return white;
}

// Degree of anisotropic filtering, which keeps textures sharp at flat angles; 1 if the graphics card has none.
float MaxAnisotropy() {
    static const float MOST = [] {
        const std::string_view extensions(reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS)));
        GLfloat most = 1;
        // With software rendering, anisotropic filtering takes a second per frame.
        const std::string_view renderer(reinterpret_cast<const char*>(glGetString(GL_RENDERER)));
        if (renderer.find("llvmpipe") != std::string_view::npos) return most;
        if (extensions.find("GL_EXT_texture_filter_anisotropic") != std::string_view::npos)
            glGetFloatv(MOST_MAX_ANISOTROPY, &most);
        return std::min(most, 8.0f);
    }();
    return MOST;
}

// `smaller` is the filter for textures that are drawn smaller than they are. `flat` adds anisotropic filtering.
GLuint MakeSampler(bool repeat, GLint smaller, bool flat = false) {
    GLuint sampler = 0;
    glGenSamplers(1, &sampler);
    const GLint edge = repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, edge);
    glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, edge);
    glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, smaller);
    glSamplerParameteri(sampler, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    if (flat && MaxAnisotropy() > 1) glSamplerParameterf(sampler, MAX_ANISOTROPY, MaxAnisotropy());
    return sampler;
}

}

void Bind(int unit, Texture* texture, Sampling sampling) {
    static const GLuint PAGE = MakeSampler(false, GL_LINEAR), ONCE = MakeSampler(false, GL_LINEAR_MIPMAP_LINEAR);
    static const GLuint REPEATED[] = {MakeSampler(true, GL_LINEAR_MIPMAP_NEAREST),
                                      MakeSampler(true, GL_LINEAR_MIPMAP_LINEAR),
                                      MakeSampler(true, GL_LINEAR_MIPMAP_LINEAR, true)};
    if (!texture || texture->Size().x <= 0) texture = &White();
    const GLuint sampler = sampling == Sampling::Repeated ? REPEATED[Draw::Quality >= 5 ? 2 : Draw::Quality >= 3]
                           : texture->IsPage()            ? PAGE
                                                          : ONCE;
    glActiveTexture(GLenum(GL_TEXTURE0 + unit));
    BindAndUpload(*texture);
    glBindSampler(GLuint(unit), sampler);
}

}
