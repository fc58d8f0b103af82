#pragma once

#include "engine/ui/LongList.h"
#include "engine/ui/Ui.h"

// Who enters values in a table, one row after the other or down a column: Enter leads from a value to the next row of
// the same kind, and there to the cell with which this one was begun. A value can take its row to another group; then
// it goes on below the old place. It also knows the way back to what was entered, in forms too.
class TableEntry {
public:
    void Enter(const Ref<Object>& control, Ui::Entered what);
    void GoTo(const Ref<Object>& next, bool down = false);  // by Tab or Enter
    void EndRow() { m_at = nullptr; }
    void Repeat() {
        if (!m_steps.empty()) m_steps.push_back(Step(m_steps.back()));
    }
    bool IsAt(const Ref<Object>& cell) const;
    Ref<Object> Below() const;                                      // scrolls there; none if there is no such cell
    Ref<Object> Beside(const Ref<Object>& cell, bool above) const;  // in the same column, above or below; likewise

    // From where the keys have led after the last value.
    bool CanGoBack(const Ref<Object>& from) const {
        return from && !m_steps.empty() && m_steps.back().To == PlaceOf(from);
    }
    bool HasJustTaken(const Ref<Object>& control) const {
        return CanGoBack(control) && m_steps.back().To == m_steps.back().From;
    }
    void LeadBackFrom(const Ref<Object>& control) {
        m_steps.back().To = PlaceOf(control);
        m_wentDown = false;
    }
    bool HasChanged() const { return m_steps.back().What == Ui::Entered::Another; }
    const Ref<Object>& Last() const { return m_steps.back().From.Control; }  // none in a table
    Ref<Object> Back();
    Ref<Object> BackToMissed();  // in the next frame: what has been taken back may have to return to the list first

private:
    struct Place {
        Ref<Object> Control;  // in a table it shows one thing after the other:
        Ref<LongList> List;
        LongList::Item Row;
        std::size_t Cell = 0;  // the number of the cell in its row
        bool operator==(const Place& other) const {
            return Row.Of ? Row == other.Row && Cell == other.Cell : Control && Control == other.Control;
        }
    };
    struct Step {
        Place From, To;
        std::size_t Begun;  // as m_begun
        Ui::Entered What;
    };
    static Place PlaceOf(const Ref<Object>& control);
    static Ref<Object> FirstAfter(const std::vector<LongList::Item>& rows, LongList& list, std::size_t cell);
    void Begin(const Ref<Object>& cell);
    Ref<Object> ReachAgain(const Step& step);

    Ref<Object> m_at;
    bool m_wentDown = false;             // last, to the row below
    std::size_t m_begun = 0;             // the number of the cell with which the row was begun
    std::vector<LongList::Item> m_rows;  // from this one on, when it was begun
    std::vector<Step> m_steps;
    std::optional<Step> m_missed;  // by Back
};
