#include "screens/check/GroundSlider.h"

#include "base/Numbers.h"
#include "data/Transaction.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Text.h"
#include "house3d/DrawnHouse.h"
#include "ui/Field.h"
#include "ui/animation/StepAnimation.h"

REGISTER_COMPONENT(GroundSlider)

namespace {

constexpr char VALUE[] = "Haus.KellerImErdreich";

}

void GroundSlider::OnCreate() {
    Slider::OnCreate();
    OnChange.Add(this, &GroundSlider::ShowGround);
    Transaction::OnCommit.Add(this, [this](const Changes&) { ShowStored(); });
}

void GroundSlider::OnActivate() {
    ShowStored();
    Start(Glowing());
}

Routine GroundSlider::Glowing() {
    // The handle becomes active after the slider, and an inactive object has no animations.
    co_await EndOfFrame{};
    const Ref<Graphic> handle = (*Handle)->Get<Graphic>();
    const vec4 glow = Scene::Get<DrawnHouse>()->GlowColor, own = *handle->Color;
    const auto fade = [=](float done) {
        const vec4 colour = glm::mix(glow, own, done);
        handle->Color = Colour{colour.r, colour.g, colour.b, colour.a};
    };
    handle->Host().Add<StepAnimation>()->AnimateWith(fade, 0.02f);
}

void GroundSlider::OnRelease(const Pointer& pointer) {
    Slider::OnRelease(pointer);
    Records::ValueOf(*this, VALUE)->Enter(ToName(double(*Value)));
}

void GroundSlider::ShowStored() {
    const NamedValue* stored = Records::ValueOf(*this, VALUE);
    if (!stored) return;
    const double percent = FromName<double>(stored->Text());
    SetSilently(float(percent));
    Find<Text>("Label/Text")->Text = Numbers::DoubleToString(percent, "0.##") + "%";
}

void GroundSlider::ShowGround(float percent) {
    const Ref<DrawnHouse> house = Scene::Get<DrawnHouse>();
    HouseLook look = house->Look();
    look.CellarBelowGround = percent / 100;
    house->Show(look);
    Find<Text>("Label/Text")->Text = std::to_string(int(percent)) + "%";
}
