#include "ui/controls/TypedEntry.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/ui/TextEdit.h"

namespace {

constexpr double PAUSE = 2;  // seconds

// With a comma or a point, in capitals or not.
std::string Simplified(std::string text) {
    std::ranges::transform(text, text.begin(), [](char c) {
        return c == '.' ? ',' : c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c;
    });
    return text;
}

// The entry that is typed whole, or else the one that is but for its unit or more words.
auto EntryFor(const PropertyList& list, const std::string& typed) {
    const std::string wanted = Simplified(typed);
    const auto textOf = [](const auto& entry) { return Simplified(entry->i18n_text.Text()); };
    const auto whole = std::ranges::find(list, wanted, textOf);
    if (whole != list.end()) return whole;
    return std::ranges::find_if(
        list,
        [&](const std::string& entry) { return entry.starts_with(wanted + " ") || entry.starts_with(wanted + "-"); },
        textOf);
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
    m_isRefused = false;
    if (takesBack)
        m_text.resize(TextEdit::Before(m_text, int(m_text.size())));
    else
        m_text += stroke.text;
    const auto meant = EntryFor(list, m_text);
    m_isOnOffer = meant != list.end();
    m_meant = m_isOnOffer ? int(meant - list.begin()) : m_before;
    return m_meant;
}

bool TypedEntry::TakeEnd(const Stroke& stroke, int chosen, Event<Stroke>& goOn) {
    const bool isTab = stroke.Is(Key::Tab);
    if (goOn.Empty() || !(isTab || stroke.Is(Key::Enter) || stroke.TakesBack())) return false;
    if (stroke.TakesBack() || m_isOnOffer || m_text.empty() || chosen != m_meant || (m_isRefused && !isTab)) {
        goOn.Raise(stroke);
        return true;
    }
    m_last = -PAUSE;       // it is typed anew, or corrected
    m_isRefused = !isTab;  // Enter twice is meant
    return true;
}
