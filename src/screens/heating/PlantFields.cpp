#include "screens/heating/PlantFields.h"

#include "base/Numbers.h"
#include "editor/RoomManager.h"
#include "model/heating/Verteiler.h"
#include "model/heating/Waermeerzeuger.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"
#include "ui/popups/PopUpManager.h"

void PlantFields::BindQuelle(const Ref<SelectionField>& field, Waermeerzeuger& generator) {
    Bind(field, generator.Waermequelle, All<Waermequelle>, [](Waermequelle source) -> I18n_String {
        if (source == Waermequelle::Heizkessel) return {"Heizkessel", "Boiler"};
        return {"Nah- oder Fernwärme", "Local or district heating"};
    });
}

void PlantFields::BindAnlagentyp(const Ref<SelectionField>& field, Waermeerzeuger& generator,
                                 std::function<void()> moved) {
    const auto set = [field, &generator, moved](Gebaeude_Anlagentyp typ) {
        const auto change = [&generator, typ] {
            RoomManager::Instance()->Do("ChangeAnlagentyp", Undoable::No, [&] { generator.ChangeAnlagentyp(typ); });
        };
        if (!generator.MovesPumpen(typ)) return change();
        Ask(
            *field,
            {"Wenn Sie diesen Anlagentyp wählen, werden alle bestehenden Pumpen entfernt. Wollen Sie fortfahren?",
             "If you choose this system type, all existing pumps will be removed. Continue?"},
            {"Pumpen entfernen?", "Delete pumps?"},
            [change, moved] {
                change();
                moved();
            },
            PopUpStyle::Delete);
    };
    Bind(field, BoundValue<Gebaeude_Anlagentyp>(generator.Anlagentyp, set), All<Gebaeude_Anlagentyp>, Described);
}

void PlantFields::BindMischer(const Ref<SelectionField>& field, Heizkreis& circuit) {
    const auto mixers = [] {
        std::vector<const Mischer_Data*> all;
        for (const Mischer_Data& mixer : BrimovaDaten::MischerDaten()) all.push_back(&mixer);
        return all;
    };
    const auto text = [&circuit](const Mischer_Data* mixer) -> I18n_String {
        if (mixer) return mixer->Beschreibung;
        return GetDescription(*circuit.Mischer_Nennweite) +
               ", Kvs=" + Numbers::DoubleToString(circuit.Mischer_Kvs, "0.##");
    };
    const BoundValue<const Mischer_Data*> value(
        circuit, [&circuit] { return circuit.Mischer(); },
        [&circuit](const Mischer_Data* mixer) { circuit.SetMischer(*mixer); });
    Bind(field, value, mixers, text);
}

void PlantFields::BindInnendurchmesser(const Ref<SelectionField>& field, Verteiler& manifold) {
    const auto offered = [] {
        return std::vector{15, 16, 17, 18, 19, 20, 22, 24, 25, 26, 27, 31, 33, 36, 39, 40, 42, 44, 52, 53, 56};
    };
    Bind(field, manifold.Innendurchmesser, offered, InMm);
}
