#include "view/SeenRoom.h"

#include <algorithm>

#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"
#include "view/Pick.h"

Area AreaOf(const PlanRect& rect) {
    return Between({float(rect.Left), float(rect.Low)}, {float(rect.Right), float(rect.High)});
}

SeenWall::SeenWall(const PlanWall& wall)
    : AlongX(wall.AlongX()), Forwards(wall.Forwards()), Line(float(wall.Line)), Low(float(wall.Low)),
      High(float(wall.High)), InwardSign(wall.FacesUpOrRight() ? -1 : 1) {}

SeenRoom::SeenRoom(const PlanRoom& room) : Plan(room), Walls(room.Walls.begin(), room.Walls.end()) {
    for (const PlanRect& rect : ::Floor(room)) Floor.push_back(AreaOf(rect));
    Low = vec2(INFINITY);
    High = vec2(-INFINITY);
    for (const SeenWall& wall : Walls) {
        const vec2 a = wall.At(wall.Low, 0), b = wall.At(wall.High, 0);
        Low = glm::min(Low, a);
        High = glm::max(High, b);
    }
}

SeenRoom::SeenRoom(Raum& room) : SeenRoom(room.Plan()) {
    Heated = room.Beheizt;
    Source = &room;
    std::size_t place = 0;
    for (Wand& wall : room.RaumWaende) {
        const auto add = [&](int kind, Element& element, double height) {
            const float middle = float(element.Along()), half = float(element.PlanBreite()) / 2;
            const float bottom = float(element.Position().y) - float(height) / 2;
            Elements.push_back({kind, place, middle - half, middle + half, bottom, bottom + float(height),
                                element.ErsteWand() == &wall, false, &element});
        };
        for (RaumFenster& window : wall.Fenster) add(Seen::Fenster, window, window.Hoehe);
        for (Tuer& door : wall.Tueren) add(Seen::Tuer, door, door.Hoehe);
        for (Heizung& heater : wall.Heizkoerper) {
            if (!room.Beheizt) break;  // older files may have heaters in unheated rooms: hidden
            add(Seen::Heizung, heater, double(Heizung::HEIGHT));
            SeenElement& seen = Elements.back();
            const Interval inside = Inside(Plan, place);  // a wall may be shorter than its heater
            seen.Low = std::max(seen.Low, float(inside.Low));
            seen.High = std::min(seen.High, float(inside.High));
            seen.IsFloorHeating = heater.IstFussbodenheizung();
            if (!seen.IsFloorHeating) continue;
            seen.Bottom = float(FLOOR_HEIGHT);  // a flat strip, where the pipes enter the floor
            seen.Top = seen.Bottom + 0.05f;
        }
        Walls[place++].Source = &wall;
    }
}

bool SeenRoom::Contains(vec2 point) const {
    return std::ranges::any_of(Floor, [&](const Area& part) { return part.Contains(point); });
}

bool SeenRoom::Has(const Record* element) const {
    return std::ranges::find(Elements, element, &SeenElement::Source) != Elements.end();
}

std::optional<SeenElement> SeenRoom::Find(const Record* record) const {
    if (!record) return std::nullopt;
    for (const SeenElement& element : Elements)
        if (element.Source == record && element.InOwnRoom) return element;
    for (std::size_t i = 0; i < Walls.size(); ++i)
        if (Walls[i].Source == record)
            return SeenElement{
                Seen::Wand, i, Walls[i].Low, Walls[i].High, float(FLOOR_HEIGHT), float(FLOOR_HEIGHT + WALL_HEIGHT)};
    return std::nullopt;
}

void SeenRoom::Slide(const Record* element, float along) {
    for (SeenElement& one : Elements) {
        if (one.Source != element) continue;
        const float half = (one.High - one.Low) / 2;
        one.Low = along - half;
        one.High = along + half;
    }
}

float SeenRoom::WidthAt(vec2 point) const {
    vec2 low(-INFINITY), high(INFINITY);
    for (const SeenWall& wall : Walls) {
        const int across = wall.AlongX ? 1 : 0;
        const float along = point[1 - across];
        if (along < wall.Low || along > wall.High) continue;
        float& nearest = (wall.Line < point[across] ? low : high)[across];
        if (std::abs(wall.Line - point[across]) < std::abs(nearest - point[across])) nearest = wall.Line;
    }
    return std::min(high.x - low.x, high.y - low.y);
}

bool SeenRoom::HasSameLayout(const SeenRoom& other) const {
    const auto heaters = [](const SeenRoom& room) {
        std::vector<std::pair<const Record*, vec2>> places;
        for (const SeenElement& element : room.Elements)
            if (element.Layer == Seen::Heizung)
                places.emplace_back(element.Source, room.Walls[element.Wall].At(element.Low, 0));
        return places;
    };
    return Plan == other.Plan && heaters(*this) == heaters(other);
}
