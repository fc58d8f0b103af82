#pragma once

#include "model/Element.h"

// What windows and doors have in common.
class Oeffnung : public Element {
public:
    using Element::Element;

    Column<Bauteil_Angrenztyp> Angrenztyp{*this, "Angrenztyp", &Oeffnung::FollowAngrenztyp};
    Column<Bauteil_Angrenzart> Angrenzart{*this, "Angrenzart"};  // what lies behind it
    Column<double> Breite{*this, "Breite", 1};
    Column<double> Hoehe{*this, "Hoehe", &Element::Stand, 1};
    Column<double> UWert{*this, "U_Wert"};
    Column<bool> IsVorlage{*this, "IsVorlage"};

    Computed<double> Flaeche{*this, "Flaeche", &Oeffnung::GetFlaeche};
    static constexpr double LEAST = 0.01, HIGHEST = 2.6;  // that it can be wide and high
    Decimal PlanBreite() const override { return Decimal(*Breite); }
    void LeadTo(Wand* next);  // the wall of the room behind it; none: outdoors

    std::vector<std::string> Offers(const NamedValue& value) const override;
    I18n_String Reads(const NamedValue& value, const std::string& text) const override;

private:
    std::vector<Bauteil_Angrenzart> Angrenzarten() const;  // what can lie behind it
    void FollowAngrenztyp();
    double GetFlaeche() const { return Breite * Hoehe; }
};

// Between two rooms it stands in a wall of each, and belongs to both.
template <class Kind, auto WALL, auto VORLAGEN>
class OeffnungIn : public Oeffnung {
public:
    using Oeffnung::Oeffnung;

    // A new one, stored, with the values of the house's template. Its middle is so far along the wall; the second wall
    // is that of the next room.
    static std::shared_ptr<Kind> Create(Wand& wall, const Decimal& along, Wand* second = nullptr) {
        const auto made = std::make_shared<Kind>();
        made->TakeValues((*wall.ParentRaum->ParentGeschoss->ParentHaus.*VORLAGEN).front());
        made->Wand1 = wall;
        made->LeadTo(second);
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
