#include "ui/I18nText.h"

#include "core/SettingsManager.h"

void I18nText::OnCreate() {
    SettingsManager::OnLanguageChanged.Add(this, &I18nText::LanguageChanged);
    LanguageChanged();  // a copy may be older than the language
}

void I18nText::ResetText() { Text = i18n_text->Text(); }

// Without a pair the text is set by code, and stays.
void I18nText::LanguageChanged() {
    if (*i18n_text != I18n_String()) ResetText();
}

void I18nText::Describe(Kind& kind) {
    Text::Describe(kind);
    kind.Property("both", &I18nText::i18n_text);
    kind.Property("de", &I18nText::WriteDe);
    kind.Property("en", &I18nText::WriteEn);
}

REGISTER_COMPONENT(I18nText)
