#pragma once

#include "house3d/HouseShapes.h"
#include "ui/Field.h"

// Left for another one, not with its mode; as its mode begins; by itself, as its rows are filled.
enum class Moment { Left, ModeBegins, Filled };

// A page of the energy check: its rows, and what the screen has to know about it.
//     <Page context="Dach" de="Dach" en="Roof" done="Status.Dach_Bearbeitet" glow="Roof"> <CustomInput .../> </Page>
class Page : public Component {
public:
    ProgrammKontext Context = ProgrammKontext::None;
    I18n_String Title;
    std::string Done;  // the value that tells how far it is filled in; the strip on its button shows it
    Moment DoneWhen = Moment::Left;
    std::vector<HousePart> Glow;  // when it opens

    std::shared_ptr<Sprite> Icon() const;  // on its button: its own, or that of what is chosen in its first field
    Status State() const;                  // Teilweise where nobody keeps it
    void SetDone();

    static void Describe(Kind& kind);

private:
    void WriteDe(std::string de) { Title.de = std::move(de); }
    void WriteEn(std::string en) { Title.en = std::move(en); }

    std::shared_ptr<Sprite> m_icon;
};

// The pages of one mode, in the order in which "next" leads through them.
//     <PageGroup mode="Geometrie" width="320" told="In den Geometrie-Modus gewechselt" told-en="..."> <Page/> ...
class PageGroup : public Component {
public:
    SceneMode Mode = SceneMode::Geometrie;
    float Width = 320;
    I18n_String Told;  // in the status line when the mode begins

    std::vector<Ref<Page>> Pages() const { return AllBelow<Page>(); }
    Ref<Page> PageOf(ProgrammKontext context) const;
    Status State() const;  // of all pages that keep theirs; None: no page does

    static void Describe(Kind& kind);

private:
    void WriteTold(std::string told) { Told.de = std::move(told); }
    void WriteToldEn(std::string told) { Told.en = std::move(told); }
};
