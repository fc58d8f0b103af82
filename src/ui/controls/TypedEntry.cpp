#include "ui/controls/TypedEntry.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/ui/TextEdit.h"

namespace {

constexpr double PAUSE = 2;  // seconds

// The whole entry is typed, but for its unit, with a comma or a point, in capitals or not.
bool Means(std::string typed, std::string entry) {
    const auto simplify = [](char c) { return c == '.' ? ',' : c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; };
    std::ranges::transform(typed, typed.begin(), simplify);
    std::ranges::transform(entry, entry.begin(), simplify);
    return entry == typed || entry.starts_with(typed + " ");
}

}

std::optional<int> TypedEntry::Take(const Stroke& stroke, const PropertyList& list, int chosen) {
    const bool takesBack = stroke.Is(Key::Backspace);
    if (chosen != m_meant || (!takesBack && Clock::Now() - m_last > PAUSE)) {
        m_text.clear();
        m_before = chosen;
    }
    if (takesBack ? m_text.empty() : stroke.text.empty()) return std::nullopt;
    m_last = Clock::Now();
    if (takesBack)
        m_text.resize(TextEdit::Before(m_text, int(m_text.size())));
    else
        m_text += stroke.text;
    const auto meant =
        std::ranges::find_if(list, [&](const auto& entry) { return Means(m_text, entry->i18n_text.Text()); });
    m_isOnOffer = meant != list.end();
    m_meant = m_isOnOffer ? int(meant - list.begin()) : m_before;
    return m_meant;
}

bool TypedEntry::TakeEnd(const Stroke& stroke, int chosen, Event<Stroke>& goOn) {
    const bool isTab = stroke.Is(Key::Tab);
    if (goOn.Empty() || !(isTab || stroke.Is(Key::Enter))) return false;
    if (m_isOnOffer) {
        goOn.Raise(stroke);
        return true;
    }
    if (m_text.empty() || chosen != m_meant) return false;
    m_last = -PAUSE;             // it is typed anew
    if (!isTab) m_text.clear();  // Enter twice is meant
    return true;
}
