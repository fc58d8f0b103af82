#include "engine/draw/Gl.h"

#include <stdexcept>

namespace Gl {
namespace {

GLuint Compile(GLenum type, std::string_view name, std::string_view text) {
    const std::string all =
        "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2DShadow;\n" +
        std::string(text);
    const char* start = all.c_str();
    const GLuint shader = glCreateShader(type);
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char log[1024] = "";
        glGetShaderInfoLog(shader, sizeof(log), nullptr, log);
        throw std::runtime_error("shader " + std::string(name) + ": " + log);
    }
    return shader;
}

}

Program::Program(std::string_view name, std::string_view vertex, std::string_view fragment)
    : m_number(glCreateProgram()) {
    for (const GLuint shader : {Compile(GL_VERTEX_SHADER, name, vertex), Compile(GL_FRAGMENT_SHADER, name, fragment)}) {
        glAttachShader(m_number, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(m_number);
    GLint good = 0;
    glGetProgramiv(m_number, GL_LINK_STATUS, &good);
    if (!good) {
        char log[1024] = "";
        glGetProgramInfoLog(m_number, sizeof(log), nullptr, log);
        throw std::runtime_error("shaders " + std::string(name) + ": " + log);
    }
}

Program::~Program() { glDeleteProgram(m_number); }

Geometry::Geometry(const Part& first, const Part& second) {
    glBindVertexArray(m_array);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indices);
    for (const auto& [part, buffer] : {std::pair(&first, &m_vertices[0]), std::pair(&second, &m_vertices[1])}) {
        glBindBuffer(GL_ARRAY_BUFFER, *buffer);
        for (const Field& field : part->Fields) {
            glEnableVertexAttribArray(field.Location);
            glVertexAttribPointer(field.Location, field.Count, field.Type, field.Type != GL_FLOAT, GLsizei(part->Size),
                                  reinterpret_cast<const void*>(field.Offset));
        }
    }
}

void Geometry::Fill(GLenum target, const Name& buffer, const void* data, std::size_t size) {
    glBindVertexArray(m_array);  // an index buffer belongs to the bound vertex array
    glBindBuffer(target, buffer);
    glBufferData(target, GLsizeiptr(size), data, GL_DYNAMIC_DRAW);
}

void Geometry::Draw(std::size_t firstIndex, std::size_t count, GLenum mode) const {
    glBindVertexArray(m_array);
    glDrawElements(mode, GLsizei(count), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(firstIndex * sizeof(std::uint32_t)));
}

void Target::BindForDrawing() const {
    glBindFramebuffer(GL_FRAMEBUFFER, m_number);
    glViewport(0, 0, m_size.x, m_size.y);
}

void Target::CopyTo(const Target& other) const {
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, m_number);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other.m_number);
    glBlitFramebuffer(0, 0, m_size.x, m_size.y, 0, 0, m_size.x, m_size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

Picture Target::Read(glm::ivec2 low, glm::ivec2 size) const {
    low = glm::clamp(low, glm::ivec2(0), m_size);
    size = glm::clamp(size, glm::ivec2(0), m_size - low);
    Picture picture(size.x, size.y);
    if (picture.Empty()) return picture;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, m_number);
    glReadPixels(low.x, low.y, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, picture.Data());
    for (int i = 3; i < size.x * size.y * 4; i += 4) picture.Data()[i] = 255;  // alpha has no meaning on a screen
    return picture;
}

OffscreenTarget::OffscreenTarget(glm::ivec2 size, int samples) : Target(size) {
    m_number = m_framebuffer;
    glBindFramebuffer(GL_FRAMEBUFFER, m_number);
    Add(GL_COLOR_ATTACHMENT0, m_colour, GL_RGBA8, samples);
    if (samples) Add(GL_DEPTH_ATTACHMENT, m_depth, GL_DEPTH_COMPONENT24, samples);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("the graphics card has no room for a picture of " + std::to_string(size.x) + " x " +
                                 std::to_string(size.y));
}

void OffscreenTarget::Add(GLenum part, const Name& buffer, GLenum format, int samples) const {
    GLint most = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &most);  // 1 in some virtual machines and on some tablets
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, glm::min(samples, most), format, m_size.x, m_size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, part, GL_RENDERBUFFER, buffer);
}

}
