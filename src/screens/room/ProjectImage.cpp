#include "screens/room/ProjectImage.h"

#include "core/Messages.h"
#include "data/Media.h"
#include "editor/KameraMovement.h"
#include "editor/Storeys.h"
#include "engine/app/App.h"
#include "engine/device/Screen.h"
#include "engine/draw/Draw.h"
#include "model/Geschoss.h"
#include "screens/shared/ProjectTile.h"
#include "view/PlanView.h"

namespace {

// The ground floor or, where it has no rooms, the nearest storey that has some.
int StoreyToShow(const Haus& house) {
    const auto byNeed = [](const Geschoss& storey) {
        return std::pair(storey.Raeume.empty(), std::abs(storey.SortNum - 1));
    };
    return std::ranges::min_element(house.Geschosse, {}, byNeed)->SortNum;
}

}

Routine ProjectImage::TakeScreenshot(std::vector<Ref<Object>> without, Ref<Projekt> project) {
    // After the end of a frame the window keeps its picture, so the user does not see the controls disappear.
    co_await EndOfFrame{};
    std::erase_if(without, [](const Ref<Object>& part) { return !*part->Active; });
    for (const Ref<Object>& part : without) part->Active = false;
    const Picture picture = Draw::Read(0, 0, Screen::Size().x, Screen::Size().y);
    for (const Ref<Object>& part : without) part->Active = true;
    {
        const LoadingScreen loading({"Screenshot wird gespeichert", "Saving screenshot"});
        co_await EndOfFrame{};
        if (!project) co_return;
        if (!project->AddFoto(picture.EncodeJpeg(70)))
            co_return Tell({"Der Screenshot konnte nicht gespeichert werden. " + DbManager::Failure.de,
                            "The picture could not be saved. " + DbManager::Failure.en},
                           {"Foto nicht gespeichert", "Photo not saved"});
    }
    RoomManager::Instance()->ShowInfo(
        {"Screenshot wurde gespeichert!", "The picture is among the photos of the project."});
}

Routine ProjectImage::TakePlan(Ref<Object> controls) {
    const App::Unfinished unfinished;
    const Draw::Freeze freeze;
    const Ref<RoomManager> editor = RoomManager::Instance();
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    Object& eye = cameras->Cam3D->Host();
    const vec3 place = eye.Position();
    const quat turn = eye.Rotation();
    const float field = cameras->Cam3D->FieldOfView;
    const SceneMode mode = editor->Mode;
    const KonstruktionsModi tool = editor->Tool;
    const int storey = editor->Storey;
    const Ref<Raum> room = editor->Room;
    const Ref<Record> element = editor->Element;
    cameras->Save2DCamValues();
    editor->Mode = SceneMode::RaumGrundriss;
    editor->Tool = KonstruktionsModi::Kamera;
    SetEtage(*editor, StoreyToShow(editor->House()));
    editor->Choose(nullptr);
    PlanView::Instance()->ShowBelow(false);
    co_await EndOfFrame{};
    controls->Active = false;
    co_await NextFrame{};
    cameras->FillWithStorey(ProjectTile::Size() / vec2(Screen::Size()));
    co_await EndOfFrame{};
    const bool isEmpty = editor->CurrentStorey().Raeume.empty();  // without rooms the tile shows an icon
    editor->House().Owner->SaveProjectIcon(isEmpty ? Picture() : ProjectTile::Take());
    PlanView::Instance()->ShowBelow(true);
    controls->Active = true;
    SetEtage(*editor, storey);
    cameras->RestoreSaved2DCamValues();
    editor->Mode = mode;
    editor->Tool = tool;
    editor->Room = room;
    editor->Element = element;
    eye.SetPosition(place);
    eye.SetRotation(turn);
    cameras->Cam3D->FieldOfView = field;
}
