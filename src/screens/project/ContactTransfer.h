#pragma once

#include <map>

#include "engine/ui/Rect.h"

// An entry of the device's address book.
struct Contact {
    std::string Name, Phone, Mail;
};

// Shows a contact in a pop-up, where the user ticks the values to take over:
//     const auto transfer = MakeChooser<ContactTransfer>("ContactTransfer");
//     transfer->SetContact(contact);
//     ShowChooser(*transfer, {"Kontakt übernehmen?", "Use this contact?"})
//         ->OnOkButtonClicked.Add(this, [=, this] { DataAccepted(*transfer); });
class ContactTransfer : public Component {
public:
    void SetContact(Contact contact);                              // ticks all values that the contact has
    std::map<std::string, std::string> GetSelectedValues() const;  // by their names: "Name", "Phone", "Mail"

    void OnCreate() override { SetContact({}); }  // nothing can be ticked yet
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    Contact m_contact;
};
