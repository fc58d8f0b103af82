#pragma once

#include "core/GenericSingleton.h"

class Geschoss;
class Haus;
class Projekt;

// Stores the JSON texts from which the desktop software reads the walls of a house, and the elements on them. Nothing
// else in the app uses these texts. Also updates which walls are outer ones.
class AnalyzerWalls : public GenericSingleton<AnalyzerWalls> {
public:
    void OnCreate() override;

    // Updates the texts of the open house, if anything has changed since the last call.
    void UpdateAll3dData();
    // Updates the texts of all houses before an upload, one house a frame: the app may have ended before
    // `UpdateAll3dData` was called. Skips damaged houses without a message.
    static Routine UpdateFile();

private:
    static void UpdateHouse(Projekt& project);
    static void Update(const Haus& house);
    static void UpdateInnerOutterWalls(Geschoss& storey);

    std::weak_ptr<Haus> m_seen;  // house of the last update
    bool m_changed = true;
};
