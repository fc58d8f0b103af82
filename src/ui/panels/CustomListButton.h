#pragma once

#include "base/Guid.h"
#include "base/I18n.h"
#include "engine/ui/Button.h"

// A row for a record, such as a heating circuit of a room. Whoever calls Make has to destroy the row.
class CustomListButton : public Component {
public:
    static Ref<CustomListButton> Make(Ref<Object> parent, Guid objectID, I18n_String title);

    Guid ObjectID;
    Event<Guid> OnButtonClicked;

    void OnCreate() override;
    static void Describe(Kind& kind);
};
