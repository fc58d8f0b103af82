#include "ui/controls/ScrollPickerButton.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"

REGISTER_COMPONENT(ScrollPickerButton)

void ScrollPickerButton::Describe(Kind& kind) { kind.Requires<I18nText>(); }

std::vector<Ref<ScrollPickerButton>> ScrollPickerButton::Fill(Rect& content, const PropertyList& list, int emptyRows,
                                                              std::optional<float> fontSize) {
    for (const Ref<Object>& old : content.Host().Children()) DestroyNow(old);
    const auto row = Load<Template>("Prefabs/GUI/Controls/ScrollPickerButton");
    std::vector<Ref<ScrollPickerButton>> rows;
    for (const auto& property : list) {
        const Ref<Object> object = Scene::Create(*row, content.Host());
        const Ref<Rect> rect = object->Get<Rect>();
        rect->At = {0, -HEIGHT * float(int(rows.size()) + emptyRows)};
        rect->Size = {0, HEIGHT};
        const Ref<I18nText> text = object->Get<I18nText>();
        text->i18n_text = property->i18n_text;
        if (fontSize) text->FontSize = *fontSize;
        const Ref<Image> image = object->Find<Image>("Image");
        image->Sprite = property->image;
        image->Host().Active = bool(property->image);
        rows.push_back(object->Get<ScrollPickerButton>());
    }
    content.At = vec2(0);
    content.Size = {0, HEIGHT * float(int(list.size()) + 2 * emptyRows)};
    return rows;
}

float ScrollPickerButton::GetWidth() {
    const bool hasImage = Find("Image")->Active;
    return Get<I18nText>()->PreferredWidth() + (hasImage ? Get<Rect>()->Height() - 5 : 0);
}

void ScrollPickerButton::SetChosen(bool chosen) { Get<I18nText>()->Bold = chosen; }
