#pragma once

#include "ui/entry/EntryHost.h"
#include "ui/entry/WalllengthInput.h"

// A fake wall, to type wall lengths without a house. Records what the number entry asks of it.
class GalleryWall : public MeasuredWall, public std::enable_shared_from_this<GalleryWall> {
public:
    using Room = std::vector<std::weak_ptr<GalleryWall>>;
    double Metres = 0;
    int SortNum = 0;
    std::shared_ptr<Room> Others;
    Ref<WalllengthInput> Label;
    bool Highlighted = false;
    std::function<void(double)> Told;
    std::function<void(bool isRefused)> Then;  // from SetLength(): to be called after the question for the direction

    double Length() const override { return Metres; }
    int Number() const override { return SortNum; }
    std::vector<std::shared_ptr<MeasuredWall>> WallsOfRoom() const override {
        std::vector<std::shared_ptr<MeasuredWall>> walls;
        for (const auto& wall : *Others) walls.push_back(wall.lock());
        return walls;
    }
    Ref<WalllengthInput> Field() const override { return Label; }
    void SetLength(double metres, std::function<void(bool isRefused)> then) override {
        if (Told) Told(metres);
        Then = std::move(then);
    }
    void HighlightInputfield(bool highlighted) override { Highlighted = highlighted; }

    // Makes a room with one wall for each label, in the order of the labels.
    static std::vector<std::shared_ptr<GalleryWall>> RoomOf(const std::vector<Ref<WalllengthInput>>& labels) {
        std::vector<std::shared_ptr<GalleryWall>> walls;
        const auto room = std::make_shared<Room>();
        for (const Ref<WalllengthInput>& label : labels) {
            const auto wall = std::make_shared<GalleryWall>();
            wall->Metres = label->Value();
            wall->SortNum = int(walls.size());
            wall->Others = room;
            wall->Label = label;
            label->SetWall(wall);
            label->Allowed = [] { return WALL_LENGTH; };
            room->push_back(wall);
            walls.push_back(wall);
        }
        return walls;
    }
};

class GalleryCapture : public EntryHost {
public:
    std::string Log;

    void LengthsBegin() override { Log += "begin "; }
    void LengthsEnd(bool cancelled) override { Log += cancelled ? "cancelled " : "end "; }
};

// Gives each label below its object a GalleryWall. For tests/gallery/entry.xml.
class EntryGallery : public Component {
public:
    std::vector<std::shared_ptr<GalleryWall>> Walls;

    void OnStart() override {
        EntryHost::Current = std::make_unique<GalleryCapture>();
        Walls = GalleryWall::RoomOf(AllBelow<WalllengthInput>());
    }
    void OnDestroy() override { EntryHost::Current = nullptr; }
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }
};
