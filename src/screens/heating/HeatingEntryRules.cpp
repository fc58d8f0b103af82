// What happens, in place of plain storing, when the user enters a value of the heating system (see OnEntry).
#include "core/Messages.h"
#include "editor/RoomManager.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"
#include "screens/room/table/GridRow.h"
#include "ui/Field.h"
#include "ui/popups/PopUpManager.h"

namespace {

const OnEntry<&Heizung::RadiatorTyp> HEATER_KIND([](Component& asker, Heizung& heater, Radiatortyp kind) {
    const auto change = [heater = Ref<Heizung>(heater), kind] {
        RoomManager::Instance()->Do("ChangeArt", Undoable::Yes, [&] { heater->ChangeArt(kind); });
    };
    if (!heater.NeedsNewHeizkreis(kind)) return change();
    const bool floorHeating = kind == Radiatortyp::Fussbodenheizung;
    Ask(asker,
        {std::string("Aus Berechnungsgründen dürfen sich Heizkörper und eine Fußbodenheizung nicht im selben Heizkreis "
                     "befinden. Soll für ") +
             (floorHeating ? "die Fußbodenheizung" : "den Heizkörper") + " ein neuer Heizkreis angelegt werden?",
         std::string("For the calculation, radiators and underfloor heating must not share a heating circuit. Create a "
                     "new heating circuit for the ") +
             (floorHeating ? "underfloor heating?" : "radiator?")},
        {"Heizkreis anlegen?", "Create heating circuit?"}, change);
});

// The desktop software stores these numbers in single precision.
const OnEntry<&Heizung::Exponent> EXPONENT([](Component&, Heizung& heater, double typed) {
    heater.Exponent = double(float(typed));
});
const OnEntry<&Heizung::Leistung> OUTPUT([](Component&, Heizung& heater, double typed) {
    heater.Leistung = double(float(typed));
});

template <auto PRESETTABLE>
void SetPresettable(Component&, Heizung& heater, bool on) {
    heater.*PRESETTABLE = on;
    if (heater.Vorlaufventil_Voreinstellbar && heater.Ruecklaufventil_Voreinstellbar)
        Tell({"Wenn sowohl Vorlauf- als auch Rücklaufventil voreinstellbar sind, wird das Vorlaufventil für die "
              "Berechnungen genutzt.",
              "If both the flow valve and the return valve can be preset, the flow valve is used for the calculation."},
             {"Hinweis", "Note"}, MessageType::Warning);
}
const OnEntry<&Heizung::Vorlaufventil_Voreinstellbar> FLOW(SetPresettable<&Heizung::Vorlaufventil_Voreinstellbar>);
const OnEntry<&Heizung::Ruecklaufventil_Voreinstellbar> RETURN(
    SetPresettable<&Heizung::Ruecklaufventil_Voreinstellbar>);

const OnEntry<&Waermeerzeuger::Anlagentyp> PLANT([](Component& asker, Waermeerzeuger& generator,
                                                    Gebaeude_Anlagentyp type) {
    const auto change = [&generator, type] {
        RoomManager::Instance()->Do("ChangeAnlagentyp", Undoable::Yes, [&] { generator.ChangeAnlagentyp(type); });
    };
    if (!generator.MovesPumpen(type)) return change();
    Ask(
        asker,
        {"Wenn Sie diesen Anlagentyp wählen, werden alle bestehenden Pumpen entfernt. Wollen Sie fortfahren?",
         "If you choose this system type, all existing pumps will be removed. Continue?"},
        {"Pumpen entfernen?", "Delete pumps?"},
        [change, &asker, &generator] {
            change();
            if (asker.Above<GridRow>()) RoomManager::Screen->Select(generator);  // its screen leads to a central pump
        },
        PopUpStyle::Delete);
});

}
