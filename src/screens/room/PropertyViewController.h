#pragma once

#include "data/Record.h"
#include "ui/screens/NavigationController.h"

class Haus;

// Base of the screens in the right drawer of room capture. Each shows one record, whose values are named in the rows of
// its template, and closes when the record is deleted.
//
//     void Initialize(Wand& wall) { Edit(wall, {"Wand", "Wall"}); }
//
// A "NextButton" in the template leads to the next element of the selected room. It is visible in the mode Raum2D only.
class PropertyViewController : public ViewController {
public:
    void OnCustomNavButtonClicked(const std::string& data) override;
    void OnFrame() override;

protected:
    void Edit(Record& record, const I18n_String& title);
    void Edit(Record& record, const Column<std::string>& name);  // the title shows `name`, also after changes

    // Shows what the rows of the template cannot name. Called by Edit, and after each transaction.
    virtual void Update() {}

private:
    void Refresh();
    void ShowNextButton();

    std::shared_ptr<Record> m_record;  // kept alive, as fields may write to it until they are gone
    std::shared_ptr<Haus> m_house;     // kept alive, as fields read its records, even if it is closed in this frame
    const Column<std::string>* m_name = nullptr;
};
