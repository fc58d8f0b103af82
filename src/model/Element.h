#pragma once

#include "model/Wand.h"

// What stands in or on a wall: a window, a door or a heater.
class Element : public Record {
public:
    using Record::Record;

    virtual Brimova_Bauteil Bauteil() const = 0;

    // The wall on which it was placed, and that of the next room if it stands between two. Templates have none.
    virtual Wand* ErsteWand() const = 0;
    virtual Wand* ZweiteWand() const { return nullptr; }
    virtual void SetWaende(Wand* first, Wand* second) = 0;

    virtual Decimal PlanBreite() const = 0;              // how much of its wall it takes
    virtual bool LiegtImBoden() const { return false; }  // where it is in nobody's way

    // Of its middle. As high as its kind stands: older files have doors that hang or are sunk in.
    Vector3d Position() const { return {m_x, Standing().Height, m_z}; }
    Decimal Along() const;  // the same along its wall
    // Puts it there; across the wall and in height it stands where its kind does. The place has two decimals.
    void SetAlong(const Decimal& along);
    void Stand() { SetAlong(Along()); }

protected:
    void TakeValues(const Element& vorlage);  // all but those that make it a template

    struct Place {
        Decimal Into;  // from the middle of the wall into the room
        Decimal Height;
    };
    virtual Place Standing() const = 0;  // of its middle

private:
    Column<Decimal> m_x{*this, "PositionX"}, m_y{*this, "PositionY"}, m_z{*this, "PositionZ"};
};
