#pragma once

#include "house3d/HouseShapes.h"
#include "ui/Field.h"

// When a page counts as done. Left: when the user leaves the page, but not its mode. ModeBegins: when its mode begins.
// Filled: the code that stores the values of its rows decides.
enum class DoneTrigger { Left, ModeBegins, Filled };

// A page of the energy check: rows for values, with attributes that say when the page is done and what glows with it.
//     <Page context="Dach" de="Dach" en="Roof" done="Status.Dach_Bearbeitet" glow="Roof"> <CustomInput .../> </Page>
// With button="false", only a tap on the house opens the page. With note="false" or photo="false", its title lacks the
// button for a note or photo.
class Page : public Component {
public:
    ProgrammKontext Context = ProgrammKontext::None;
    I18n_String Title;
    std::string Done;  // name of the value that stores the page's Status; the strip on its button shows it
    DoneTrigger DoneWhen = DoneTrigger::Left;
    std::vector<HousePart> Glow;  // parts of the house that glow when the page opens
    bool HasButton = true, HasNote = true, HasPhoto = true;

    std::shared_ptr<Sprite> Icon() const;  // the page's icon, else that of the item chosen in its first field
    Status State() const;                  // Teilweise if `Done` names no value
    void SetDone();

    static void Describe(Kind& kind);

private:
    void WriteDe(std::string de) { Title.de = std::move(de); }
    void WriteEn(std::string en) { Title.en = std::move(en); }

    std::shared_ptr<Sprite> m_icon;
};

// The pages of one mode, in the order in which the next button leads through them. It passes over those without a
// button of their own.
//     <PageGroup mode="Geometrie" width="320" notice="In den Geometrie-Modus gewechselt" notice-en="..."> <Page/> ...
class PageGroup : public Component {
public:
    SceneMode Mode = SceneMode::Geometrie;
    float Width = 320;
    I18n_String Notice;  // message in the status bar when the mode begins

    std::vector<Ref<Page>> Pages() const;  // those with a button
    Ref<Page> PageOf(ProgrammKontext context) const;
    Status State() const;  // the worst Status of the pages; None if no page stores one

    static void Describe(Kind& kind);

private:
    void WriteNotice(std::string notice) { Notice.de = std::move(notice); }
    void WriteNoticeEn(std::string notice) { Notice.en = std::move(notice); }
};
