#pragma once

#include "base/EnumClasses.h"
#include "engine/scene/Kind.h"

// Furniture of the scene, by the rooms to which it belongs and by its place there.

// Describes a piece of furniture. Templates set it on the object of the piece.
class Kategorisierung : public Component {
public:
    enum RaumTyp raumTyp = RaumTyp::None;
    Model3DPositionCategory moebelKategorie = Model3DPositionCategory::Fuellen;  // how it is placed
    enum TeilraumKategorie teilRaumKategorie = TeilraumKategorie::None;          // the cells in which it is placed
    vec3 ausrichtung{0};                                                         // the direction in which it looks

    vec3 Abmessungen() const { return m_abmessungen; }  // half its size when it was created
    // The side of the room that stands for its direction: right for x, lower for z. `none` unless it is along an axis.
    WandAusrichtung getConvertedWallDirection() const;

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    vec3 m_abmessungen{0};
};

// Describes a cell of a room, see `Raum::analyseTeilraumtyp`.
class TeilRaumKategorie : public Component {
public:
    TeilraumKategorie Kategorie = TeilraumKategorie::None;

    static void Describe(Kind& kind) { kind.Property("category", &TeilRaumKategorie::Kategorie); }
};

// The furniture for one type of room: the children of an object.
struct roomInteriorObj {
    RaumTyp rt = RaumTyp::None;
    Ref<Object> parentGO;

    std::vector<Ref<Object>> getObjectPosCategoryList(Model3DPositionCategory kat) const;
    static void Describe(ItemFields<roomInteriorObj>& fields);
};

// Lists the furniture of the scene:
//     <RoomInteriorManager>
//       <Item room="Bad" furniture="Bath"/>
//       <Bath><Tub components="Kategorisierung" .../></Bath>
//     </RoomInteriorManager>
class RoomInteriorManager : public Component {
public:
    static Ref<RoomInteriorManager> instance();  // that of the scene, or a new one without furniture

    const roomInteriorObj* getRoomObject(RaumTyp typ) const;  // null if there is no furniture for it

    void OnCreate() override;  // tells each piece to which type of room it belongs
    static void Describe(Kind& kind);

private:
    std::vector<roomInteriorObj> m_roomInteriorObjects;
};
