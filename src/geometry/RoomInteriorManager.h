#pragma once

#include "base/EnumClasses.h"
#include "engine/scene/Kind.h"

// On a piece of furniture: the room that it belongs to, and where it may stand there.
class Kategorisierung : public Component {
public:
    enum RaumTyp raumTyp = RaumTyp::None;
    Model3DPositionCategory moebelKategorie = Model3DPositionCategory::Fuellen;

    static void Describe(Kind& kind);
};

// The furniture for one type of room: all direct children of an object.
struct roomInteriorObj {
    RaumTyp rt = RaumTyp::None;
    Ref<Object> parentGO;
    std::vector<Ref<Object>> listGameObj;

    std::vector<Ref<Object>> getObjectPosCategoryList(Model3DPositionCategory category) const;
    static void Describe(ItemFields<roomInteriorObj>& fields);
};

// The scene's furniture by type of room, listed there as <Item room="Kueche" furniture="Kitchen"/>.
class RoomInteriorManager : public Component {
public:
    static Ref<RoomInteriorManager> instance();  // the scene's, or a new one without furniture

    const roomInteriorObj* getRoomObject(RaumTyp type) const;  // none without furniture for it

    void OnCreate() override;  // tells each piece where it belongs
    static void Describe(Kind& kind);

private:
    std::vector<roomInteriorObj> m_roomInteriorObjects;
};
