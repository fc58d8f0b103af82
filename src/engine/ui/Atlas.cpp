#include "engine/ui/Atlas.h"

#include <unordered_map>

#include "engine/resources/Shelves.h"

namespace Atlas {
namespace {

constexpr glm::ivec2 PAGE{512, 512};
constexpr int WHITE = 4;  // size of the white spot in the corner of each page
constexpr int GAP = 1;    // distance between pictures, as texture filtering reads neighbouring pixels
constexpr std::size_t MOST_PAGES = 32;

struct KeyHash {
    std::size_t operator()(const Key& key) const {
        std::size_t hash = std::hash<const void*>()(key.Of);
        for (const int part : key.Form) hash = hash * 1000003 + std::size_t(part);
        return hash;
    }
};

struct Owned : Entry {
    std::weak_ptr<const void> Owner;
};

struct Page {
    std::shared_ptr<class Texture> Texture;
    ::Shelves Shelves{PAGE};
};

std::vector<Page> g_pages;
std::unordered_map<Key, Owned, KeyHash> g_entries;
std::vector<Key> g_large;

void AddPage() {
    g_pages.push_back({std::make_shared<Texture>(Picture(PAGE.x, PAGE.y))});
    g_pages.back().Texture->Put(Picture(WHITE, WHITE, Colour()),
                                *g_pages.back().Shelves.Place(glm::ivec2(WHITE + GAP)));
}

// Drops the entry of a large picture unless its texture is still in use. True if the entry is gone.
bool DropUnseen(const Key& key) {
    const auto found = g_entries.find(key);
    if (found != g_entries.end() && found->second.Page.use_count() > 1) return false;
    if (found != g_entries.end()) g_entries.erase(found);
    return true;
}

}

bool IsLarge(glm::ivec2 size) { return size.x >= PAGE.x / 2 || size.y >= PAGE.y / 2; }

const Entry& Get(const Key& key, const std::shared_ptr<const void>& owner, const std::function<Image()>& draw) {
    Owned& entry = g_entries[key];
    if (!entry.Owner.expired()) return entry;
    entry = {};
    entry.Owner = owner;
    Image image = draw();
    entry.Size = image.Pixels.Size();
    entry.Offset = image.Offset;
    if (image.Pixels.Empty()) return entry;

    if (IsLarge(entry.Size)) {
        entry.Page = std::make_shared<Texture>(std::move(image.Pixels), Texture::Keep::No);
        entry.Part = {vec2(0), vec2(1)};
        g_large.push_back(key);
        return entry;
    }
    const glm::ivec2 size = entry.Size + GAP;
    for (std::size_t i = 0;; ++i) {
        if (i == g_pages.size()) AddPage();
        const auto place = g_pages[i].Shelves.Place(size);
        if (!place) continue;
        g_pages[i].Texture->Put(image.Pixels, *place);
        entry.Page = g_pages[i].Texture;
        entry.Part = {vec2(*place) / vec2(PAGE), vec2(entry.Size) / vec2(PAGE)};
        return entry;
    }
}

Area White() { return {vec2(WHITE / 2) / vec2(PAGE), vec2(0)}; }

bool ResetIfFull() {
    std::erase_if(g_large, DropUnseen);
    if (g_pages.size() <= MOST_PAGES) return false;
    g_pages.clear();
    g_large.clear();
    g_entries.clear();
    return true;
}

}
