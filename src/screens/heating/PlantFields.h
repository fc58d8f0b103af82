#pragma once

#include "ui/controls/SelectionField.h"

class Heizkreis;
class Verteiler;
class Waermeerzeuger;

// Pickers for the plant, on the property screens and in the table alike.
namespace PlantFields {

void BindQuelle(const Ref<SelectionField>& field, Waermeerzeuger& generator);
// Some changes of the plant's type cost it all pumps. The user is asked then; `moved` is called when it has new ones.
void BindAnlagentyp(
    const Ref<SelectionField>& field, Waermeerzeuger& generator, std::function<void()> moved = [] {});
void BindMischer(const Ref<SelectionField>& field, Heizkreis& circuit);
void BindInnendurchmesser(const Ref<SelectionField>& field, Verteiler& manifold);

}
