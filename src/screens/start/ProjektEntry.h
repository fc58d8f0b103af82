#pragma once

#include "data/Projekt.h"
#include "engine/scene/Kind.h"

// Base of the tile and of the row that show a project on the start screen. A tap opens the project; a long press begins
// the selection mode, in which projects can be deleted.
class ProjektEntry : public Component {
public:
    Event<std::shared_ptr<Projekt>> OnProjectButtonClicked, DeleteClicked;
    Event<> OnSelectionActivated;

    virtual void Initialize(std::shared_ptr<Projekt> project);
    void ShowDates();
    const std::shared_ptr<Projekt>& Project() const { return m_project; }

    virtual void SetSelectionMode(bool selecting) { m_selecting = selecting; }
    virtual bool Selected() const { return false; }
    virtual void SetInView(bool) {}  // called whenever the list has scrolled or changed

    void OnCreate() override;
    static void Describe(Kind& kind);

protected:
    // Names of the template's texts, and formats of the dates in them.
    struct Texts {
        const char *Name, *Created, *Edited, *Cloud;
        const char *DateFormat, *CloudFormat = DateFormat;
    };
    virtual const Texts& TemplateTexts() const = 0;
    virtual void LongPressed() { OnSelectionActivated.Raise(); }
    bool Selecting() const { return m_selecting; }

private:
    std::shared_ptr<Projekt> m_project;
    bool m_selecting = false;
};
