#include "base/Guid.h"

#include <random>

Guid Guid::New() {
    static std::random_device random;
    Guid guid;
    for (std::size_t i = 0; i < guid.m_bytes.size(); i += 4) {
        const std::uint32_t bits = random();
        std::memcpy(&guid.m_bytes[i], &bits, 4);
    }
    guid.m_bytes[6] = (guid.m_bytes[6] & 0x0F) | 0x40;  // version 4, a random UUID
    guid.m_bytes[8] = (guid.m_bytes[8] & 0x3F) | 0x80;
    return guid;
}

std::optional<Guid> Guid::Parse(std::string_view text) {
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
    if (text.size() == 38 &&
        ((text.front() == '{' && text.back() == '}') || (text.front() == '(' && text.back() == ')')))
        text = text.substr(1, 36);
    if (text.size() != 36 && text.size() != 32) return std::nullopt;

    Guid guid;
    std::size_t digits = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (text.size() == 36 && (i == 8 || i == 13 || i == 18 || i == 23)) {
            if (c != '-') return std::nullopt;
            continue;
        }
        const int value = c >= '0' && c <= '9'                 ? c - '0'
                          : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10
                                                               : -1;
        if (value < 0) return std::nullopt;
        guid.m_bytes[digits / 2] |= std::uint8_t(digits % 2 ? value : value << 4);
        ++digits;
    }
    return guid;
}

std::string Guid::ToString() const {
    std::string text;
    text.reserve(36);
    for (std::size_t i = 0; i < m_bytes.size(); ++i) {
        if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
        text += "0123456789abcdef"[m_bytes[i] >> 4];
        text += "0123456789abcdef"[m_bytes[i] & 15];
    }
    return text;
}
