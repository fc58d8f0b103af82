#pragma once

#include "core/Messages.h"
#include "editor/RoomManager.h"
#include "model/HouseTest.h"

// Fixture with the editor of a new house. Records in Said the messages to the user and the screens that open.
class EditorTest : public HouseTest {
protected:
    EditorTest() {
        RoomManager::Screen = std::make_unique<ScreenRecorder>(Said);
        Messages::ToUser = std::make_unique<MessageRecorder>(Said);
        Editor = RoomManager::Instance();
        Editor->ResetVars();
    }
    ~EditorTest() override {
        RoomManager::Screen = std::make_unique<EditorHost>();
        Messages::ToUser = std::make_unique<Messages>();
    }

    std::string TakeSaid() { return std::exchange(Said, ""); }

    std::string Said;
    Ref<RoomManager> Editor;

private:
    struct ScreenRecorder : EditorHost {
        explicit ScreenRecorder(std::string& said) : Said(said) {}
        void ShowInfoText(const I18n_String& text, StatusType, float) override { Said += text.Text() + "\n"; }
        void Select(Record& record) override {
            const auto* room = dynamic_cast<const Raum*>(&record);
            Said += "shows " + (room ? *room->Name : "an element or the boiler") + "\n";
        }
        void StartAssistent() override { Said += "assistant\n"; }
        std::string& Said;
    };
    struct MessageRecorder : Messages {
        explicit MessageRecorder(std::string& said) : Said(said) {}
        void ShowMessageBox(const I18n_String&, const I18n_String& title, MessageType) override {
            Said += title.de + "\n";
        }
        std::string& Said;
    };
};
