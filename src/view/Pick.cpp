#include "view/Pick.h"

#include "view/PlanView.h"

Picked Pick(const Ray& ray, Layers kinds) {
    const Ref<PlanView> plan = PlanView::Existing();
    return plan && plan->Running() ? plan->Meet(ray, kinds) : Picked();
}
