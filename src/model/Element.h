#pragma once

#include "model/Wand.h"

// What stands in or on a wall: a window, a door or a heater.
class Element : public Record {
public:
    using Record::Record;

    virtual Brimova_Bauteil Bauteil() const = 0;

    // The wall on which the element was placed, and the wall of the other room if it stands between two rooms.
    // Presets have no walls.
    virtual Wand* ErsteWand() const = 0;
    virtual Wand* ZweiteWand() const { return nullptr; }
    virtual void SetWaende(Wand* first, Wand* second) = 0;

    virtual Decimal PlanBreite() const = 0;              // width along the wall
    virtual bool LiegtImBoden() const { return false; }  // floor heatings are obstacles only to each other

    // The middle of the element. Its height follows from the kind of element, as older files have floating doors.
    Vector3d Position() const { return {m_x, FixedPlace().Height, m_z}; }
    Decimal Along() const;  // position of the middle along the wall
    // Moves the element along its wall. Its height and its distance from the wall follow from the kind of element. The
    // coordinates are rounded to two decimals.
    void SetAlong(const Decimal& along);
    void AlignToWall() { SetAlong(Along()); }  // corrects height and distance from the wall

protected:
    void TakeValues(const Element& vorlage);  // copies all values except those that mark a preset

    struct Place {
        Decimal Into;  // distance from the centre line of the wall into the room
        Decimal Height;
    };
    virtual Place FixedPlace() const = 0;  // where the middle of this kind of element lies

private:
    Column<Decimal> m_x{*this, "PositionX"}, m_y{*this, "PositionY"}, m_z{*this, "PositionZ"};
};
