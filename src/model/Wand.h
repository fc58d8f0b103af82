#pragma once

#include "model/Angrenzung.h"
#include "model/Raum.h"

class Element;

// A wall of a room. Where two rooms adjoin, each has a wall of its own on their common line.
class Wand : public Record {
public:
    Wand();
    // Creates and stores a wall of a room.
    static std::shared_ptr<Wand> Create(Raum& room, const PlanWall& wall, int sortNum);

    Parent<&Raum::RaumWaende> ParentRaum{*this, "Raum_UUID"};
    OrderColumn SortNum{*this, "SortNum"};  // position in the outline of the room
    Column<std::string> Name{*this, "Name"};
    Column<Decimal> Laenge{*this, "Wandlaenge", Decimal(1)};  // for the desktop software; users see LichteLaenge
    Column<WandAusrichtung> Ausrichtung{*this, "Ausrichtung"};
    Column<Bauteil_Angrenztyp> Angrenztyp{*this, "Angrenztyp", &Wand::FollowAngrenztyp};
    Column<Bauteil_Angrenzart> Angrenzart{*this, "Angrenzart"};  // what lies behind the wall
    Column<double> UWert{*this, "U_Wert"};                       // W/(m²K)
    Column<bool> Active{*this, "IsActive", true}, Beheizt{*this, "IsBeheizt", true};
    double UWertOfKind() const;  // default U-value for Angrenztyp
    // Sets Angrenztyp and Angrenzart, but keeps a U-value that the user has entered.
    void SetAngrenzung(const Angrenzung& value);

    Many<RaumFenster> Fenster{*this};
    Many<Tuer> Tueren{*this};
    Many<Heizung> Heizkoerper{*this};
    std::vector<Element*> Elemente() const;  // windows, doors and heaters

    // The walls of other rooms behind this wall, even if they share only a corner with it: all of them, or the one
    // behind a position; nullptr outdoors.
    std::vector<Wand*> Dahinter() const;
    Wand* Dahinter(const Decimal& along) const { return FindAt(along, Dahinter()); }
    static Wand* FindAt(const Decimal& along, const std::vector<Wand*>& behind);  // the wall of `behind` at a position

    // Size of the wall as seen from its room, in m and m².
    Computed<double> LichteLaenge{*this, "LichteLaenge", &Wand::GetLichteLaenge};
    Computed<double> Hoehe{*this, "Hoehe", &Wand::GetHoehe};
    Computed<double> Flaeche{*this, "Flaeche", &Wand::GetFlaeche};

    std::vector<std::string> Offers(const NamedValue& value) const override;
    Limits LimitsOf(const NamedValue& value) const override {
        return value.Is(LichteLaenge) ? WALL_LENGTH : Record::LimitsOf(value);
    }
    I18n_String TextForUser(const NamedValue& value, const std::string& text) const override;

    PlanWall Plan() const;
    Interval Inside() const;             // the section between the corners, as seen from its room
    void SetPlan(const PlanWall& wall);  // sets side, position and length

private:
    std::vector<Bauteil_Angrenzart> Angrenzarten() const;  // what can lie behind the wall
    void FollowAngrenztyp();
    double GetLichteLaenge() const { return double(Inside().Length()); }
    double GetHoehe() const { return ParentRaum->Raumhoehe; }
    double GetFlaeche() const { return LichteLaenge * Hoehe; }

    // Middle and size of the wall, in metres.
    Column<Decimal> m_x{*this, "PositionX"}, m_y{*this, "PositionY"}, m_z{*this, "PositionZ"};
    Column<Decimal> m_sizeX{*this, "ScaleX"}, m_sizeY{*this, "ScaleY"}, m_sizeZ{*this, "ScaleZ"};
};
