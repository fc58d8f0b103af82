#pragma once

#include "model/Angrenzung.h"
#include "model/Raum.h"

class Element;

// A wall of a room. Two rooms side by side have one each on their common line.
class Wand : public Record {
public:
    Wand();
    // A new one, stored.
    static std::shared_ptr<Wand> Create(Raum& room, const PlanWall& wall, int sortNum);

    Parent<&Raum::RaumWaende> ParentRaum{*this, "Raum_UUID"};
    OrderColumn SortNum{*this, "SortNum"};  // its place on the way around the room
    Column<std::string> Name{*this, "Name"};
    Column<Decimal> Laenge{*this, "Wandlaenge", Decimal(1)};  // as the desktop knows it; users see LichteLaenge
    Column<WandAusrichtung> Ausrichtung{*this, "Ausrichtung"};
    Column<Bauteil_Angrenztyp> Angrenztyp{*this, "Angrenztyp", &Wand::FollowAngrenztyp};
    Column<Bauteil_Angrenzart> Angrenzart{*this, "Angrenzart"};  // what lies behind it
    Column<double> UWert{*this, "U_Wert"};                       // W/(m²K)
    double UWertOfKind() const;                                  // as long as the user has none of their own
    // As rooms come and go behind it. The U-value that the user has entered stays.
    void Adjoin(const Angrenzung& value);

    Many<RaumFenster> Fenster{*this};
    Many<Tuer> Tueren{*this};
    Many<Heizung> Heizkoerper{*this};
    std::vector<Element*> Elemente() const;  // all that stands on it

    // The walls of other rooms that stand against it, and the one behind a place of it; none outdoors.
    std::vector<Wand*> Dahinter() const;
    Wand* Dahinter(const Decimal& along) const { return At(along, Dahinter()); }
    static Wand* At(const Decimal& along, const std::vector<Wand*>& behind);  // the same, when these are known

    // What its room sees of it, in metres.
    Computed<double> LichteLaenge{*this, "LichteLaenge", &Wand::GetLichteLaenge};
    Computed<double> Hoehe{*this, "Hoehe", &Wand::GetHoehe};
    Computed<double> Flaeche{*this, "Flaeche", &Wand::GetFlaeche};

    std::vector<std::string> Offers(const NamedValue& value) const override;
    Limits LimitsOf(const NamedValue& value) const override {
        return value.Is(LichteLaenge) ? WALL_LENGTH : Record::LimitsOf(value);
    }
    I18n_String Reads(const NamedValue& value, const std::string& text) const override;

    PlanWall Plan() const;
    Stretch Inside() const;              // what its room sees of it: so long it is for the user
    void SetPlan(const PlanWall& wall);  // its place and length; the rest stays

    static constexpr Decimal BOTTOM = 0.4_d, HEIGHT = 2.6_d;  // on each storey

private:
    std::vector<Bauteil_Angrenzart> Angrenzarten() const;  // what can lie behind it
    void FollowAngrenztyp();
    double GetLichteLaenge() const { return double(Inside().Length()); }
    double GetHoehe() const { return ParentRaum->Raumhoehe; }
    double GetFlaeche() const { return LichteLaenge * Hoehe; }

    // The box that it fills, in metres.
    Column<Decimal> m_x{*this, "PositionX"}, m_y{*this, "PositionY"}, m_z{*this, "PositionZ"};
    Column<Decimal> m_sizeX{*this, "ScaleX"}, m_sizeY{*this, "ScaleY"}, m_sizeZ{*this, "ScaleZ"};
};
