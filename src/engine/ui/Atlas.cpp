#include "engine/ui/Atlas.h"

#include <algorithm>
#include <unordered_map>

namespace Atlas {
namespace {

constexpr glm::ivec2 PAGE{1024, 1024};
constexpr int GAP = 1;  // so that neighbours do not shine through
constexpr std::size_t MOST_PAGES = 8;

struct KeyHash {
    std::size_t operator()(const Key& key) const {
        std::size_t hash = std::hash<const void*>()(key.of);
        for (const int part : key.form) hash = hash * 1000003 + std::size_t(part);
        return hash;
    }
};

struct Owned : Entry {
    std::weak_ptr<const void> owner;
};

// Pictures of similar height stand side by side on a shelf.
struct Shelf {
    int y, height, end;
};

struct Page {
    std::shared_ptr<Texture> texture;
    std::vector<Shelf> shelves;
    int top = 0;
};

std::vector<Page> g_pages;
std::unordered_map<Key, Owned, KeyHash> g_entries;

bool FindPlace(Page& page, glm::ivec2 size, glm::ivec2& place) {
    for (Shelf& shelf : page.shelves)
        if (size.y <= shelf.height && size.y * 4 >= shelf.height * 3 && shelf.end + size.x <= PAGE.x) {
            place = {shelf.end, shelf.y};
            shelf.end += size.x;
            return true;
        }
    if (page.top + size.y > PAGE.y) return false;
    const int height = std::min((size.y + 3) / 4 * 4, PAGE.y - page.top);
    page.shelves.push_back({page.top, height, size.x});
    place = {0, page.top};
    page.top += height;
    return true;
}

void AddPage() {
    g_pages.push_back({std::make_shared<Texture>(Picture(PAGE.x, PAGE.y))});
    glm::ivec2 corner;
    FindPlace(g_pages.back(), glm::ivec2(4 + GAP), corner);
    g_pages.back().texture->Put(Picture(4, 4, Colour()), corner);
}

}

const Entry& Get(const Key& key, const std::shared_ptr<const void>& owner, const std::function<Image()>& draw) {
    Owned& entry = g_entries[key];
    if (!entry.owner.expired()) return entry;
    entry = {};
    entry.owner = owner;
    Image image = draw();
    entry.size = image.picture.Size();
    entry.offset = image.offset;
    if (image.picture.Empty()) return entry;

    const glm::ivec2 size = entry.size + GAP;
    glm::ivec2 place(0);
    if (size.x > PAGE.x || size.y > PAGE.y) {  // a page of its own
        entry.page = std::make_shared<Texture>(std::move(image.picture));
        entry.part = {vec2(0), vec2(1)};
        return entry;
    }
    const auto room = [&] { return std::ranges::find_if(g_pages, [&](Page& p) { return FindPlace(p, size, place); }); };
    auto page = room();
    if (page == g_pages.end()) {
        AddPage();
        page = room();
    }
    page->texture->Put(image.picture, place);
    entry.page = page->texture;
    entry.part = {vec2(place) / vec2(PAGE), vec2(entry.size) / vec2(PAGE)};
    return entry;
}

Area White() { return {vec2(2) / vec2(PAGE), vec2(0)}; }

bool StartAnew() {
    if (g_pages.size() <= MOST_PAGES) return false;
    g_pages.clear();
    g_entries.clear();
    return true;
}

}
