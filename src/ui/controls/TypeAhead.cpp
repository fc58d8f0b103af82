#include "ui/controls/TypeAhead.h"

#include <algorithm>
#include <cctype>

#include "engine/ui/TextEdit.h"

int TypeAhead::Take(const Stroke& stroke, const PropertyList& list, int marked) {
    const auto lower = [](unsigned char byte) {  // ASCII, and umlauts by the second of their two bytes
        return byte >= 0x80 && byte < 0x9F ? byte + 0x20 : std::tolower(byte);
    };
    const bool takesBack = stroke.Is(Key::Backspace) && !m_text.empty();
    if (stroke.Text.empty() && !takesBack) return -1;
    if (m_text.empty()) m_before = marked;
    if (takesBack) m_text.resize(std::size_t(TextEdit::Before(m_text, int(m_text.size()))));
    m_text += stroke.Text;
    if (m_text.empty()) return m_before;
    for (int i = 0; i < int(list.size()); ++i) {
        const std::string start = list[i]->i18n_text.Text().substr(0, m_text.size());
        if (std::ranges::equal(start, m_text, {}, lower, lower)) return i;
    }
    return m_before;
}
