#pragma once

#include <algorithm>
#include <memory>
#include <vector>

// Steps on the way from a storey's walls to the lines of the desktop CAD. A wall line knows its wall (refGuid), those
// on the same stretch (addGUID), and how it lies to others.

// Drops the lines that lie within a longer one of the second list.
template <class WallLine>
void removeCoveredWalls(std::vector<std::shared_ptr<WallLine>>& allWallLines,
                        const std::vector<std::shared_ptr<WallLine>>& tWallLines) {
    std::erase_if(allWallLines, [&](const auto& line) { return line->isPartOf(tWallLines); });
}

// Of lines on the same stretch the first list keeps one, which is no outer wall then: there are rooms on both sides.
template <class WallLine>
void removeDuplicates(std::vector<std::shared_ptr<WallLine>>& tWallLines,
                      const std::vector<std::shared_ptr<WallLine>>& allWallLines) {
    for (const auto& line : allWallLines) {
        const auto found =
            std::ranges::find_if(tWallLines, [&](const auto& other) { return line->isDeckungsgleich(*other); });
        if (found == tWallLines.end()) continue;
        WallLine& kept = **found;
        kept.addGUID(line->refGuid);
        line->addGUID(kept.refGuid);
        kept.isAussenwand = false;
        std::erase(tWallLines, line);
    }
}
