#pragma once

#include "core/GenericSingleton.h"

class Geschoss;
class Haus;

// Keeps the texts by which the desktop CAD knows the walls of the open house, and what stands on them. Only this reads
// and writes them. It also finds out which walls are outer ones.
class AnalyzerWalls : public GenericSingleton<AnalyzerWalls> {
public:
    void OnCreate() override;

    // Brings them up to date, if anything has changed since the last time.
    void UpdateAll3dData();

private:
    static bool Update(const Haus& house);
    static void UpdateInnerOutterWalls(Geschoss& storey);

    std::weak_ptr<Haus> m_seen;
    bool m_changed = true;
};
