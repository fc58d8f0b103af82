#pragma once

#include "model/Element.h"

// Base class of windows and doors.
class Oeffnung : public Element {
public:
    using Element::Element;

    Column<Bauteil_Angrenztyp> Angrenztyp{*this, "Angrenztyp", &Oeffnung::FollowAngrenztyp};
    Column<Bauteil_Angrenzart> Angrenzart{*this, "Angrenzart"};  // what lies behind the opening
    Column<double> Breite{*this, "Breite", 1};
    Column<double> Hoehe{*this, "Hoehe", &Element::AlignToWall, 1};
    Column<double> UWert{*this, "U_Wert"};
    Column<bool> IsVorlage{*this, "IsVorlage"};

    Computed<double> Flaeche{*this, "Flaeche", &Oeffnung::GetFlaeche};
    static constexpr double LEAST = 0.01;                      // m: least width and height
    static inline const double HIGHEST = double(WALL_HEIGHT);  // m: greatest height
    Decimal PlanBreite() const override { return Decimal(*Breite); }
    void SetWandDahinter(Wand* next);  // sets the wall behind the opening (nullptr: outdoors) and the Angrenzung

    std::vector<std::string> Offers(const NamedValue& value) const override;
    I18n_String TextForUser(const NamedValue& value, const std::string& text) const override;

private:
    std::vector<Bauteil_Angrenzart> Angrenzarten() const;  // what can lie behind the opening
    void FollowAngrenztyp();
    double GetFlaeche() const { return Breite * Hoehe; }
};

// The relations of a window or door. Between two rooms, it stands in a wall of each, and is deleted with either wall.
template <class Kind, auto WALL, auto VORLAGEN>
class OeffnungIn : public Oeffnung {
public:
    using Oeffnung::Oeffnung;

    // Creates and stores an opening with the values of the house's preset. `along` is the position of its middle
    // along the wall, `second` the wall of the room behind it.
    static std::shared_ptr<Kind> Create(Wand& wall, const Decimal& along, Wand* second = nullptr) {
        const auto made = std::make_shared<Kind>();
        made->TakeValues((*wall.ParentRaum->ParentGeschoss->ParentHaus.*VORLAGEN).front());
        made->Wand1 = wall;
        made->SetWandDahinter(second);
        made->SetAlong(along);
        made->Insert();
        return made;
    }

    Parent<WALL> Wand1{*this, "Wand_UUID"}, Wand2{*this, "Wand2_UUID"};
    Parent<VORLAGEN> Vorlage_Haus{*this, "Vorlage_Haus_UUID"};

    Wand* ErsteWand() const override { return Wand1 ? Wand1.Raw() : Wand2.Raw(); }
    Wand* ZweiteWand() const override { return Wand1 ? Wand2.Raw() : nullptr; }
    void SetWaende(Wand* first, Wand* second) override {
        Wand1 = first;
        Wand2 = second;
    }
};
