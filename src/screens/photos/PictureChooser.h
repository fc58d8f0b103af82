#pragma once

#include <filesystem>

#include "core/bridge/TAVUNCamera.h"
#include "engine/device/Beside.h"
#include "engine/resources/Picture.h"
#include "engine/scene/Routine.h"
#include "engine/ui/LongList.h"

// Lets the user choose pictures of his folders, where the desktop has no dialog for files. It begins where he keeps his
// pictures. Folders stand first, then the newest files.
class PictureChooser : public Component {
public:
    // Gives what he has chosen, or nothing.
    static void Open(std::function<void(std::vector<PictureFile>)> taken);

    static inline std::filesystem::path Folder;  // where it begins: where he was last

    void Tapped(int index);

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    struct Entry {
        std::filesystem::path Path;
        std::string Name;
        bool IsFolder = true;
        std::filesystem::file_time_type Changed{};
    };

    void Enter(const std::filesystem::path& folder);
    void Fill(Ref<Object> row, int index);

    std::vector<Entry> m_entries;
    std::vector<PictureFile> m_chosen;
    Ref<LongList> m_list;
};

// One of its rows.
class PictureRow : public Component {
public:
    void Show(int index, const std::string& name, bool isChosen);
    void ShowPreview(const std::filesystem::path& file);  // none for a folder

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    Routine LoadPreview(std::filesystem::path file);

    int m_index = 0;
    std::filesystem::path m_file;
    Started m_loading;
};
