#include "engine/resources/Picture.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>

namespace {

constexpr int CHANNELS = 4;

unsigned char ToByte(float share) { return std::lround(std::clamp(share, 0.0f, 1.0f) * 255); }

}

Picture::Picture(int width, int height, Colour colour)
    : m_size(std::max(width, 0), std::max(height, 0)), m_originalSize(m_size) {
    m_bytes.resize(std::size_t(m_size.x) * m_size.y * CHANNELS);
    if (colour == Colour{0, 0, 0, 0}) return;
    const unsigned char pixel[] = {ToByte(colour.R), ToByte(colour.G), ToByte(colour.B), ToByte(colour.A)};
    for (std::size_t i = 0; i < m_bytes.size(); i += CHANNELS) std::memcpy(&m_bytes[i], pixel, CHANNELS);
}

std::size_t Picture::Offset(int x, int y) const {
    if (x < 0 || y < 0 || x >= m_size.x || y >= m_size.y) throw std::out_of_range("a pixel outside its picture");
    return (std::size_t(y) * m_size.x + x) * CHANNELS;
}

Colour Picture::At(int x, int y) const {
    const unsigned char* pixel = &m_bytes[Offset(x, y)];
    return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f};
}

void Picture::Set(int x, int y, Colour colour) {
    unsigned char* pixel = &m_bytes[Offset(x, y)];
    for (const float share : {colour.R, colour.G, colour.B, colour.A}) *pixel++ = ToByte(share);
}

Colour Picture::Sample(vec2 at) const {
    if (Empty()) throw std::out_of_range("a pixel of an empty picture");
    const vec2 last = vec2(m_size - 1);
    const vec2 place = glm::clamp(at * vec2(m_size), vec2(0), last);
    const glm::ivec2 low(place), high = glm::min(low + 1, m_size - 1);
    const vec2 share = place - vec2(low);
    const vec4 below = glm::mix(vec4(At(low.x, low.y)), vec4(At(high.x, low.y)), share.x);
    const vec4 above = glm::mix(vec4(At(low.x, high.y)), vec4(At(high.x, high.y)), share.x);
    const vec4 colour = glm::mix(below, above, share.y);
    return {colour.r, colour.g, colour.b, colour.a};
}

Picture Picture::Part(glm::ivec2 low, glm::ivec2 size) const {
    low = glm::clamp(low, glm::ivec2(0), m_size);
    size = glm::clamp(size, glm::ivec2(0), m_size - low);
    Picture part(size.x, size.y);
    if (!part.Empty())
        for (int y = 0; y < size.y; ++y)
            std::memcpy(&part.m_bytes[part.Offset(0, y)], &m_bytes[Offset(low.x, low.y + y)], size.x * CHANNELS);
    return part;
}

// Each new pixel is the mean of the area that it covers, weighted by alpha, so that transparent pixels add no colour.
// Sums are kept for one row at a time, as photos are large.
Picture Picture::Shrunk(glm::ivec2 size) const {
    size = glm::clamp(size, glm::ivec2(Empty() ? 0 : 1), m_size);
    Picture small(size.x, size.y);
    small.m_originalSize = m_originalSize;
    if (size == m_size || Empty()) {
        small.m_bytes = m_bytes;
        return small;
    }
    const vec2 step = vec2(m_size) / vec2(size);
    std::vector<vec4> row(size.x), sum(size.x, vec4(0));
    const auto addRow = [&](float weight) {
        for (int x = 0; x < size.x; ++x) sum[x] += row[x] * weight;
    };
    int y = 0;
    for (int from = 0; from < m_size.y; ++from) {
        const unsigned char* source = &m_bytes[Offset(0, from)];
        for (int x = 0; x < size.x; ++x) {
            const float begin = x * step.x, end = std::min((x + 1) * step.x, float(m_size.x));
            vec4 mean(0);
            for (int i = int(begin); i < end; ++i) {
                const unsigned char* pixel = source + i * CHANNELS;
                const float weight = std::min(end, i + 1.0f) - std::max(begin, float(i));
                mean += vec4(vec3(pixel[0], pixel[1], pixel[2]) * (pixel[3] / 255.0f), pixel[3]) * weight;
            }
            row[x] = mean / (end - begin);
        }
        const float edge = (y + 1) * step.y;
        const float inside = std::clamp(edge - from, 0.0f, 1.0f);
        addRow(inside);
        if (from + 1 < edge && from + 1 < m_size.y) continue;
        unsigned char* target = &small.m_bytes[small.Offset(0, y)];
        for (int i = 0; i < size.x * CHANNELS; ++i) {
            const vec4 mean = sum[i / CHANNELS] / step.y;
            const float value = i % CHANNELS == 3 ? mean.a : mean.a > 0 ? mean[i % CHANNELS] * 255 / mean.a : 0;
            target[i] = std::lround(std::clamp(value, 0.0f, 255.0f));
        }
        std::ranges::fill(sum, vec4(0));
        addRow(1 - inside);
        y = std::min(y + 1, size.y - 1);
    }
    return small;
}
