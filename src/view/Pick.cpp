#include "view/Pick.h"

#include "view/HouseView.h"

Picked Pick(const Ray& ray, Layers kinds) {
    if (const auto house = HouseView::Existing(); house && house->Running()) return house->PickNearest(ray, kinds);
    if (const auto plan = PlanView::Existing(); plan && plan->Running()) return plan->PickNearest(ray, kinds);
    return {};
}
