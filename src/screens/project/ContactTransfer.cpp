#include "screens/project/ContactTransfer.h"

#include "engine/ui/Text.h"
#include "ui/controls/CheckBox.h"

REGISTER_COMPONENT(ContactTransfer)

namespace {

constexpr std::pair<const char*, std::string Contact::*> VALUES[] = {
    {"Name", &Contact::Name}, {"Phone", &Contact::Phone}, {"Mail", &Contact::Mail}};

}

void ContactTransfer::SetContact(Contact contact) {
    m_contact = std::move(contact);
    for (const auto& [name, value] : VALUES) {
        const std::string& text = m_contact.*value;
        Find(name)->Find<Text>("Value")->Text = text;
        const Ref<CheckBox> box = Find(name)->Below<CheckBox>();
        box->On = box->Interactable = !text.empty();
    }
}

std::map<std::string, std::string> ContactTransfer::GetSelectedValues() const {
    std::map<std::string, std::string> selected;
    for (const auto& [name, value] : VALUES)
        if (*Find(name)->Below<CheckBox>()->On) selected[name] = m_contact.*value;
    return selected;
}
