#pragma once

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "core/SettingsManager.h"
#include "data/DataManager.h"
#include "data/DbManager.h"
#include "data/Projekt.h"
#include "engine/device/Paths.h"
#include "support/Ask.h"
#include "support/TemporaryFolder.h"

// Fixture with a data folder of its own, where InitDBConnection() creates a real database file.
class TestDatabase : public testing::Test {
protected:
    TestDatabase() {
        Paths::Open("brimova", Folder);
        SettingsManager::InitManager();
    }
    ~TestDatabase() override { DataManager::Current_Projekt = nullptr; }

    std::filesystem::path File() const { return Folder / DbManager::DBNAME_BRIMOVA; }

    // The names of the projects that have been edited since the last call. Sets their stamps back to "old", because two
    // edits within a second would get equal stamps.
    static std::string Edited() {
        const std::string names = Ask("SELECT Bezeichnung FROM Projekt WHERE StampEdit IS NOT 'old'");
        for (const DataRow& row : DbManager::SelectTable("Projekt"))
            if (const auto project = Record::Find<Projekt>(FromDb<Guid>(row["UUID"]))) project->StampEdit = DateTime();
        DbManager::Connection().Execute("UPDATE Projekt SET StampEdit = 'old'");
        return names;
    }

    std::string Log() const {
        std::ostringstream text;
        for (const auto& file : std::filesystem::directory_iterator(Folder))
            if (file.path().extension() == ".txt") text << std::ifstream(file.path()).rdbuf();
        return text.str();
    }

    const TemporaryFolder Folder;
};
