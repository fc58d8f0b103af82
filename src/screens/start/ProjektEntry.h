#pragma once

#include "data/Projekt.h"
#include "engine/scene/Kind.h"

// A project on the start screen: base of the tile and of the row. A tap opens it. Held for a while it asks for the
// selection mode, in which projects are deleted.
class ProjektEntry : public Component {
public:
    Event<std::shared_ptr<Projekt>> OnProjectButtonClicked, DeleteClicked;
    Event<> OnSelectionActivated;

    virtual void Initialize(std::shared_ptr<Projekt> project);
    void ShowDates();
    const std::shared_ptr<Projekt>& Project() const { return m_project; }

    virtual void SetSelectionMode(bool selecting) { m_selecting = selecting; }
    virtual bool Selected() const { return false; }
    // True if it has read something large from the database for that.
    virtual bool SetInView(bool) { return false; }

    void OnCreate() override;
    static void Describe(Kind& kind);

protected:
    // Where the template shows what.
    struct Texts {
        const char *Name, *Created, *Edited, *Cloud;
        const char *DateFormat, *CloudFormat = DateFormat;
    };
    virtual const Texts& Shows() const = 0;
    virtual void Held() { OnSelectionActivated.Raise(); }
    bool Selecting() const { return m_selecting; }

private:
    std::shared_ptr<Projekt> m_project;
    bool m_selecting = false;
};
