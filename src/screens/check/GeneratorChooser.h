#pragma once

#include "engine/scene/Kind.h"

// On the row of the heat generator: a central one is chosen by type and age, a decentral one from the row's own list.
class GeneratorChooser : public Component {
public:
    void OnStart() override;

private:
    void Choose();
};
