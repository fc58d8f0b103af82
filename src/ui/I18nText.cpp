#include "ui/I18nText.h"

#include "core/SettingsManager.h"

void I18nText::OnCreate() {
    SettingsManager::OnLanguageChanged.Add(this, &I18nText::LanguageChanged);
    LanguageChanged();  // the settings may have been loaded after the template was read
}

void I18nText::ResetText() { Text = i18n_text->Text(); }

// A text that code has assigned directly has no translations and stays as it is.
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
