#include "documents/Printable.h"

#include <hb.h>

#include <algorithm>
#include <memory>
#include <span>

#include "engine/base/Utf8.h"

namespace {

// The characters of the fonts from code 128 on, where Unicode has control codes.
constexpr char32_t SIGNS[] = U"€\0‚ƒ„…†‡ˆ‰Š‹Œ\0Ž\0\0‘’“”•–—˜™š›œ\0žŸ";

// Substitutes for characters that Unicode does not decompose into a letter and an accent.
constexpr std::pair<char32_t, char32_t> SIMILAR[] = {
    {U'Đ', U'D'},      {U'đ', U'd'},      {U'ı', U'i'},      {U'Ł', U'L'},      {U'ł', U'l'},     {U'ẞ', U'ß'},
    {U'≤', U'<'},      {U'≥', U'>'},      {U'″', U'"'},      {U'∅', U'Ø'},      {U'⌀', U'Ø'},     {U'₂', U'2'},
    {U'\u03BC', U'µ'}, {U'\u2010', U'-'}, {U'\u2011', U'-'}, {U'\u2212', U'-'}, {U'\u202F', U' '}};

// The code of the most similar character in the fonts; 0 for letters of other scripts and for accents without a letter.
char32_t Nearest(char32_t letter) {
    if (const auto* sign = std::ranges::find(SIGNS, letter); sign != std::end(SIGNS)) return 0x80 + (sign - SIGNS);
    for (const auto& [rare, similar] : SIMILAR)
        if (letter == rare) return similar;
    hb_codepoint_t base = 0, accent = 0;
    if (!hb_unicode_decompose(hb_unicode_funcs_get_default(), letter, &base, &accent)) return 0;
    return base > 0xFF ? Nearest(base) : base;
}

}

std::string Printable(const std::string& text) {
    const std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> buffer(hb_buffer_create(), hb_buffer_destroy);
    hb_buffer_add_utf8(buffer.get(), text.data(), int(text.size()), 0, -1);
    unsigned count = 0;
    const hb_glyph_info_t* const letters = hb_buffer_get_glyph_infos(buffer.get(), &count);
    std::string latin;
    std::size_t last = 0;  // start of the previous letter, which an accent may follow
    hb_codepoint_t before = 0, whole = 0;
    for (const hb_glyph_info_t& one : std::span(letters, count)) {
        if (hb_unicode_compose(hb_unicode_funcs_get_default(), before, one.codepoint, &whole))
            latin.resize(last);
        else
            whole = one.codepoint;
        last = latin.size();
        before = whole;
        if (const char32_t letter = whole > 0xFF ? Nearest(whole) : std::max<char32_t>(whole, ' '))
            latin += char(letter);
    }
    return Utf8::FromLatin(latin);
}
