#pragma once

#include "engine/scene/Kind.h"

// Component of the heat generator's row. The user chooses a central generator by type and age, a decentral one from the
// list of the row.
class GeneratorChooser : public Component {
public:
    void OnStart() override;

private:
    void Choose();
};
