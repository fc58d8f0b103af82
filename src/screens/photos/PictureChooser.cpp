#include "screens/photos/PictureChooser.h"

#include "core/bridge/TAVUNCamera.h"
#include "engine/base/Utf8.h"
#include "engine/device/Paths.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "ui/VisibleCanvas.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(PictureChooser)
REGISTER_COMPONENT(PictureRow)

namespace fs = std::filesystem;

namespace {

constexpr vec2 SIZE(640, 560);
constexpr int PREVIEW = 96;  // the longest side, in pixels

// Limits how many previews are decoded at a time: each takes a hundred megabytes, and a flick scrolls past many of
// them.
constexpr int MOST_AT_ONCE = 3;
const auto s_reading = std::make_shared<char>();  // each running decoder holds a copy, so use_count() counts them

bool IsPicture(const fs::path& file) {
    std::string ending = file.extension();
    std::ranges::transform(ending, ending.begin(), [](unsigned char c) { return std::tolower(c); });
    return ending == ".jpg" || ending == ".jpeg" || ending == ".png";
}

}

void PictureChooser::Open(std::function<void(std::vector<PictureFile>)> taken) {
    const auto chooser =
        Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/PictureChooser"))->Get<PictureChooser>();
    chooser->Get<Rect>()->Size = glm::min(SIZE, VisibleCanvas::Size() - vec2(20, 20 + PopUp::TitleAndButtonsHeight));
    const Ref<PopUp> popUp = PopUpManager::ShowCustomPanel(chooser->Get<Rect>(), TAVUNCamera::Title);
    popUp->OnOkButtonClicked.Add(popUp.Raw(), [chooser, taken] { taken(chooser->m_chosen); });
    popUp->OnCancelButtonClicked.Add(popUp.Raw(), [taken] { taken({}); });
}

void PictureChooser::OnCreate() {
    m_list = Below<LongList>();
    m_list->OnFill.Add(this, &PictureChooser::Fill);
    std::error_code unable;  // say, a drive that was disconnected
    Enter(fs::is_directory(Folder, unable) ? Folder : Paths::Pictures());
}

void PictureChooser::Enter(const fs::path& folder) {
    Folder = folder;
    std::vector<Entry> entries;
    std::error_code unable;  // an unreadable folder appears empty
    for (const fs::directory_entry& entry : fs::directory_iterator(folder, unable)) {
        const std::string name = Utf8::Read(entry.path().filename());
        const bool isFolder = entry.is_directory(unable);
        if (name.starts_with(".") || (!isFolder && !IsPicture(entry.path()))) continue;
        entries.push_back({entry.path(), name, isFolder, entry.last_write_time(unable)});
    }
    std::ranges::sort(entries, [](const Entry& a, const Entry& b) {
        if (a.IsFolder != b.IsFolder) return a.IsFolder;
        return a.IsFolder ? a.Name < b.Name : a.Changed > b.Changed;
    });
    if (folder.has_relative_path())
        entries.insert(entries.begin(), {folder.parent_path(), I18n_String("Eine Ebene höher", "One level up").Text()});
    Find<Text>("Folder")->Text = Utf8::Read(folder);
    std::vector<LongList::Item> rows;
    for (const Entry& entry : entries) rows.push_back({&entry});
    if (std::ranges::all_of(entries, &Entry::IsFolder)) rows.push_back({.Look = 1});  // a row that says "no pictures"
    m_entries = std::move(entries);
    m_list->Show(std::move(rows));
    Below<ScrollView>()->SetPosition({0, 1});
}

void PictureChooser::Fill(Ref<Object> row, int index) {
    if (index == int(m_entries.size())) return;
    const Entry& entry = m_entries[index];
    const Ref<PictureRow> picture = row->Get<PictureRow>();
    picture->Show(index, entry.Name, std::ranges::count(m_chosen, PictureFile{.Path = entry.Path}) > 0);
    picture->ShowPreview(entry.IsFolder ? fs::path() : entry.Path);
    picture->Find("Arrow")->SetLocalAngles({0, 0, entry.Path == Folder.parent_path() ? 180 : 0});
}

void PictureChooser::Tapped(int index) {
    const Entry entry = m_entries[index];
    if (entry.IsFolder) return Enter(entry.Path);
    const PictureFile file{.Path = entry.Path};
    if (std::erase(m_chosen, file) == 0) m_chosen.push_back(file);
    Fill(m_list->RowOf(index), index);
}

// --- PictureRow

void PictureRow::Describe(Kind& kind) { kind.Requires<Button>(); }

void PictureRow::OnCreate() {
    Get<Button>()->OnClick.Add(this, [this] { Above<PictureChooser>()->Tapped(m_index); });
}

void PictureRow::Show(int index, const std::string& name, bool isChosen) {
    m_index = index;
    Find<Text>("Name")->Text = name;
    Find("Chosen")->Active = isChosen;
}

void PictureRow::ShowPreview(const fs::path& file) {
    if (std::exchange(m_file, file) == file) return;
    m_loading.Stop();
    Find("Arrow")->Active = file.empty();
    Find<RawImage>("Preview")->Texture = nullptr;
    if (!file.empty()) m_loading = Start(LoadPreview(file));
}

Routine PictureRow::LoadPreview(fs::path file) {
    co_await Until{[] { return s_reading.use_count() <= MOST_AT_ONCE; }};
    BackgroundTask<Picture> preview([file, held = s_reading]() mutable {
        const auto reading = std::move(held);  // released when decoding ends, even if the row is gone
        Picture picture;
        picture.Decode(PictureFile{.Path = file}.Read(), PREVIEW);
        return picture;
    });
    co_await Until{[&] { return preview.Done(); }};
    const Ref<RawImage> image = Find<RawImage>("Preview");
    const auto texture = std::make_shared<Texture>(preview.Take(), Texture::Keep::No);
    if (texture->Size().x == 0) co_return;
    const vec2 size(texture->Size());
    image->Get<Rect>()->Size = size * (48.0f / std::max(size.x, size.y));
    image->Texture = texture;
}
