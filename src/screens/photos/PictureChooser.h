#pragma once

#include <filesystem>

#include "core/bridge/TAVUNCamera.h"
#include "engine/device/BackgroundTask.h"
#include "engine/resources/Picture.h"
#include "engine/scene/Routine.h"
#include "engine/ui/LongList.h"

// A file dialog for pictures, for desktops that offer none. It opens in the folder used last, at first in the user's
// picture folder. Folders come first, then the pictures, the newest first.
class PictureChooser : public Component {
public:
    // `taken` gets the selected files, or none if the user has cancelled.
    static void Open(std::function<void(std::vector<PictureFile>)> taken);

    static inline std::filesystem::path Folder;  // the folder shown last, in which the next dialog opens

    void Tapped(int index);

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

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

// A row of the PictureChooser: a folder, or a picture with its preview.
class PictureRow : public Component {
public:
    void Show(int index, const std::string& name, bool isChosen);
    void ShowPreview(const std::filesystem::path& file);  // `file` is empty in the row of a folder

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    Routine LoadPreview(std::filesystem::path file);

    int m_index = 0;
    std::filesystem::path m_file;
    RoutineHandle m_loading;
};
