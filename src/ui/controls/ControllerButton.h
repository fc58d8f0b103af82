#pragma once

#include "engine/ui/Image.h"
#include "ui/I18nText.h"
#include "ui/controls/FieldProperty.h"

// A row of a list that is made in code, with a title and perhaps an icon. A tap hands on what it stands for.
class ControllerButton : public Component {
public:
    static Ref<ControllerButton> Make(Ref<Object> parent, const std::string& name, std::shared_ptr<Sprite> icon,
                                      FieldValue value);

    Event<FieldValue> OnControllerButtonClicked;

    void SetText(const I18n_String& text) { Find<I18nText>("Title")->i18n_text = text; }
    const FieldValue& Value() const { return m_value; }

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    FieldValue m_value;
};
