#include "model/heating/AnalyzeHouse.h"

#include "model/Geschoss.h"
#include "model/Raum.h"

int AnalyzeHouse::CellarCount(const Haus& house) {
    return int(std::ranges::count_if(
        house.Geschosse, [](const Geschoss& storey) { return storey.SortNum < 1 && !storey.Raeume.empty(); }));
}

int AnalyzeHouse::ConvertGeschossNumberToListIndex(const Haus& house, int storey) {
    return storey + CellarCount(house) - 1;
}

int AnalyzeHouse::MaxHeater(const Haus& house, int storey) {
    int count = 0;
    if (const Geschoss* found = house.getGeschoss(storey))
        for (const Raum& room : found->Raeume) count += int(room.Heizkoerper().size());
    return count;
}

int AnalyzeHouse::MaxHeaterEtage(const Haus& house) {
    int highest = 0;
    for (const Geschoss& storey : house.Geschosse)
        if (MaxHeater(house, storey.SortNum) > 0) highest = std::max(highest, *storey.SortNum);
    return highest;
}

int AnalyzeHouse::MinHeaterEtage(const Haus& house) {
    for (const Geschoss& storey : house.Geschosse)
        if (MaxHeater(house, storey.SortNum) > 0) return storey.SortNum;
    return 1;
}
