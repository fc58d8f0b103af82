#pragma once

#include "data/Adresse.h"
#include "engine/ui/Rect.h"

// The fields of an address, with buttons that open mail program, browser and telephone:
//     <Adressdaten anchor="fill-top" at="0 -50"/>
class Adressdaten : public Component {
public:
    void Edit(Adresse& address);  // shows this address from now on, and stores its changes

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    Ref<Adresse> m_adresse;
};
