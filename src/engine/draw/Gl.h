#pragma once

#include <GLES3/gl3.h>

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/resources/Texture.h"

// Wrappers that own OpenGL objects. For draw/ alone, while the window's OpenGL context is current.
namespace Gl {

// Owns an OpenGL object, such as a texture or a buffer, by the number that OpenGL calls its name.
class Name {
public:
    using Make = void (*)(GLsizei, GLuint*);
    using Release = void (*)(GLsizei, const GLuint*);

    Name(Make make, Release release) : m_release(release) { make(1, &m_number); }
    Name(Name&& other) noexcept : m_release(other.m_release), m_number(std::exchange(other.m_number, 0)) {}
    Name& operator=(Name&& other) noexcept {
        std::swap(m_release, other.m_release);
        std::swap(m_number, other.m_number);
        return *this;
    }
    ~Name() {
        if (m_number) m_release(1, &m_number);
    }
    operator GLuint() const { return m_number; }

private:
    Release m_release;
    GLuint m_number = 0;
};

// A shader program. The constructor adds "#version" and default precisions to the sources of both shaders.
class Program {
public:
    Program(std::string_view name, std::string_view vertex, std::string_view fragment);
    Program(const Program&) = delete;
    ~Program();

    void Use() const { glUseProgram(m_number); }
    // The location of a uniform, for Gl::Set(), which needs the program to be in use.
    GLint Uniform(const char* name) const { return glGetUniformLocation(m_number, name); }

private:
    GLuint m_number;
};

inline void Set(GLint uniform, int value) { glUniform1i(uniform, value); }
inline void Set(GLint uniform, float value) { glUniform1f(uniform, value); }
inline void Set(GLint uniform, vec2 value) { glUniform2fv(uniform, 1, &value.x); }
inline void Set(GLint uniform, vec3 value) { glUniform3fv(uniform, 1, &value.x); }
inline void Set(GLint uniform, vec4 value) { glUniform4fv(uniform, 1, &value.x); }
inline void Set(GLint uniform, const mat4& value) { glUniformMatrix4fv(uniform, 1, GL_FALSE, &value[0].x); }

// Vertex buffers and an index buffer on the graphics card.
class Geometry {
public:
    struct Field {
        GLuint Location;  // location of the attribute in the shader
        GLint Count;
        GLenum Type;  // GL_FLOAT, or GL_UNSIGNED_BYTE, which shaders read as 0 to 1
        std::size_t Offset;
    };
    // The layout of one vertex buffer. Attributes that few shaders use can be kept in a second buffer, as reading them
    // costs time.
    struct Part {
        std::size_t Size;
        std::vector<Field> Fields;
    };
    explicit Geometry(const Part& first, const Part& second = {});

    template <class Vertex>
    void SetVertices(const std::vector<Vertex>& vertices, int part = 0) {
        Fill(GL_ARRAY_BUFFER, m_vertices[part], vertices.data(), vertices.size() * sizeof(Vertex));
    }
    void SetIndices(const std::vector<std::uint32_t>& indices) {
        Fill(GL_ELEMENT_ARRAY_BUFFER, m_indices, indices.data(), indices.size() * sizeof(std::uint32_t));
    }
    void Draw(std::size_t firstIndex, std::size_t count, GLenum mode = GL_TRIANGLES) const;

private:
    void Fill(GLenum target, const Name& buffer, const void* data, std::size_t size);

    Name m_array{glGenVertexArrays, glDeleteVertexArrays};
    Name m_vertices[2]{{glGenBuffers, glDeleteBuffers}, {glGenBuffers, glDeleteBuffers}};
    Name m_indices{glGenBuffers, glDeleteBuffers};
};

// How a texture is filtered, and whether it repeats.
enum class Sampling {
    Once,      // for images in the interface: mip-mapped, except for atlas pages, which are drawn pixel for pixel
    Repeated,  // for surfaces in the 3D world: mip-mapped, with a filter that depends on Draw::Quality
};

// Binds a texture to a texture unit; null stands for plain white. New pixels are uploaded to the graphics card first,
// as colours premultiplied by alpha: blend with (GL_ONE, GL_ONE_MINUS_SRC_ALPHA).
void Bind(int unit, Texture* texture, Sampling sampling);

// A framebuffer to draw into. The base class itself stands for that of the window.
class Target {
public:
    explicit Target(glm::ivec2 size) : m_size(size) {}

    glm::ivec2 Size() const { return m_size; }
    void BindForDrawing() const;             // binds the framebuffer and sets the viewport
    void CopyTo(const Target& other) const;  // `other` must have the same size
    Picture Read(glm::ivec2 low, glm::ivec2 size) const;

protected:
    glm::ivec2 m_size;
    GLuint m_number = 0;
};

// An offscreen framebuffer. With several samples per pixel it is anti-aliased and has a depth buffer, but must be
// copied to a framebuffer without samples before its pixels can be read.
class OffscreenTarget : public Target {
public:
    explicit OffscreenTarget(glm::ivec2 size, int samples = 0);

private:
    void Add(GLenum part, const Name& buffer, GLenum format, int samples) const;

    Name m_framebuffer{glGenFramebuffers, glDeleteFramebuffers};
    Name m_colour{glGenRenderbuffers, glDeleteRenderbuffers};
    Name m_depth{glGenRenderbuffers, glDeleteRenderbuffers};
};

}
