#pragma once

#include "base/I18n.h"
#include "engine/ui/Text.h"

template <>
struct FromText<I18n_String> {
    static bool Read(std::string_view text, I18n_String& value, const Object*) {
        value = std::string(text);
        return true;
    }
};

// A text in the language of the settings, updated when the user chooses another language.
//     <I18nText de="Raum" en="Room"/>   <I18nText both="Log"/>
class I18nText : public Text {
public:
    Property<I18n_String> i18n_text{*this, &I18nText::ResetText};

    void OnCreate() override;
    void ResetText();
    static void Describe(Kind& kind);

private:
    void LanguageChanged();
    void WriteDe(std::string de) { i18n_text = {std::move(de), i18n_text->en}; }
    void WriteEn(std::string en) { i18n_text = {i18n_text->de, std::move(en)}; }
};
