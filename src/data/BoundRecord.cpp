#include "data/BoundRecord.h"

void BoundRecord::SetBindings() {
    for (Binding* binding : m_bindings) binding->Hear();
}

void BoundRecord::ResetBindings() {
    for (Binding* binding : m_bindings)
        for (Subscription& hearing : binding->Hearing) hearing.End();
}

void BoundRecord::SetValues() {
    const struct Telling {
        bool& On;
        ~Telling() { On = false; }
    } telling{m_telling = true};
    for (const Binding* binding : m_bindings) binding->Tell();
}
