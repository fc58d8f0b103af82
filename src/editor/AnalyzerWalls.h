#pragma once

#include "core/GenericSingleton.h"

class Geschoss;
class Haus;
class Projekt;

// Keeps the texts by which the desktop CAD knows the walls of a house, and what stands on them. Only this reads and
// writes them. It also finds out which walls are outer ones.
class AnalyzerWalls : public GenericSingleton<AnalyzerWalls> {
public:
    void OnCreate() override;

    // Brings those of the open house up to date, if anything has changed since the last time.
    void UpdateAll3dData();
    // And those of all houses, one a frame, before an upload: the app may have ended before it did so. A damaged one
    // stays as it is, and nobody is told.
    static Routine UpdateFile();

private:
    static void UpdateHouse(Projekt& project);
    static void Update(const Haus& house);
    static void UpdateInnerOutterWalls(Geschoss& storey);

    std::weak_ptr<Haus> m_seen;
    bool m_changed = true;
};
