#include "energy/Dach.h"

#include "base/I18n.h"

FieldMode Dach::FieldModeOf(const NamedValue& value) const {
    if (Dachtyp == Dachtypen::Flachdach) return EditableOrHidden(!value.Is(Beheizt, Teilbeheizt, BeheizterTeil));
    return EditableOrLocked(!value.Is(Teilbeheizt) || Beheizt);
}

std::string Dach::GetHeatedPart() const {
    static const I18n_String NONE("nein", "no"), PART("Geschoss", "Only the attic"), ALL("Komplett", "Whole");
    return (!Beheizt ? NONE : Teilbeheizt ? PART : ALL).Text();
}

void Dach::Heated() { ParentHaus->Settle(); }
