#pragma once

#include "screens/project/ProjektdatenViewModel.h"

// The fields of an address, with buttons that open mail program, browser and telephone:
//     <Adressdaten anchor="fill-top" at="0 -50"/>
class Adressdaten : public Component {
public:
    void Edit(ProjektdatenViewModel& texts);

    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void EditAnrede(ProjektdatenViewModel::Text& anrede, Listener& model);
};
