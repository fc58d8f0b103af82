#pragma once

#include <GLES3/gl3.h>

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/resources/Texture.h"

// Owners of what lives on the graphics card. Only draw/ uses them, while the window's context is current.
namespace Gl {

// Something that OpenGL knows by a number. It is released with its owner.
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

// A vertex and a fragment shader. "#version" and the precision are put in front of both.
class Program {
public:
    Program(std::string_view name, std::string_view vertex, std::string_view fragment);
    Program(const Program&) = delete;
    ~Program();

    void Use() const { glUseProgram(m_number); }
    // Where a uniform stands; for Set below, while the program is in use.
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

// Vertices and the triangles between them, in the card's memory.
class Geometry {
public:
    struct Field {
        GLuint Place;  // layout(location = ...) in the shader
        GLint Count;
        GLenum Type;  // GL_FLOAT, or GL_UNSIGNED_BYTE for 0 to 1
        std::size_t Offset;
    };
    // Vertices can have a second part, which is only read by shaders that use its fields.
    struct Part {
        std::size_t Size;
        std::vector<Field> Fields;
    };
    explicit Geometry(const Part& first, const Part& second = {});

    template <class Vertex>
    void SetVertices(const std::vector<Vertex>& vertices, int part = 0) {
        Fill(GL_ARRAY_BUFFER, m_vertices[part], vertices.data(), vertices.size() * sizeof(Vertex));
    }
    template <class Vertex>  // where it already has some
    void ChangeVertices(const std::vector<Vertex>& vertices, std::size_t first, std::size_t count, int part = 0) {
        glBindBuffer(GL_ARRAY_BUFFER, m_vertices[part]);
        glBufferSubData(GL_ARRAY_BUFFER, GLintptr(first * sizeof(Vertex)), GLsizeiptr(count * sizeof(Vertex)),
                        vertices.data() + first);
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

// How a texture is read between and beyond its pixels.
enum class Sampling {
    Once,      // also drawn much smaller than it is, as photos are; pages of letters are shown pixel for pixel
    Repeated,  // over things in the world, as smooth as Draw::Quality says
};

// Makes a texture the one that a shader's sampler `unit` reads; none is white. It is sent to the card when that does
// not have it yet. On the card colours are multiplied by their alpha: blend with (GL_ONE, GL_ONE_MINUS_SRC_ALPHA).
void Bind(int unit, Texture* texture, Sampling sampling);

// Something to draw on: the window, unless it is an OwnTarget.
class Target {
public:
    explicit Target(glm::ivec2 size) : m_size(size) {}

    glm::ivec2 Size() const { return m_size; }
    void DrawHere() const;                   // also sets the viewport
    void CopyTo(const Target& other) const;  // which is as large
    Picture Read(glm::ivec2 low, glm::ivec2 size) const;

protected:
    glm::ivec2 m_size;
    GLuint m_number = 0;
};

// In the card's memory. With several samples a pixel it smooths edges and lets near things hide far ones, but has to be
// copied to be read.
class OwnTarget : public Target {
public:
    explicit OwnTarget(glm::ivec2 size, int samples = 0);

private:
    void Add(GLenum part, const Name& buffer, GLenum format, int samples) const;

    Name m_framebuffer{glGenFramebuffers, glDeleteFramebuffers};
    Name m_colour{glGenRenderbuffers, glDeleteRenderbuffers};
    Name m_depth{glGenRenderbuffers, glDeleteRenderbuffers};
};

}
