#pragma once

#include "engine/ui/Image.h"
#include "ui/I18nText.h"
#include "ui/controls/FieldProperty.h"

// A row with a title and an optional icon, for lists that code fills. A tap raises an event with the value of the row.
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
