#pragma once

#include "data/Record.h"
#include "ui/screens/NavigationController.h"

class Haus;

// Base of the screens in the right drawer of room capture. Each shows one record, whose values the rows of its template
// name. With its record it goes.
//
//     void Initialize(Wand& wall) { Edit(wall, {"Wand", "Wall"}); }
//
// Where the template has a "NextButton", it leads through the parts of the chosen room while they are seen in 2D.
class PropertyViewController : public ViewController {
public:
    void OnCustomNavButtonClicked(const std::string& data) override;
    void OnFrame() override;

protected:
    void Edit(Record& record, const I18n_String& title);
    void Edit(Record& record, const Column<std::string>& name);  // is the title

    // Shows what is no value of the record: at the beginning, and after each change of whatever record.
    virtual void Update() {}

private:
    void Refresh();
    void ShowNextButton();

    std::shared_ptr<Record> m_record;  // its fields write to it as long as they are there
    std::shared_ptr<Haus> m_house;     // and ask others of its house, which may be closed in this frame
    const Column<std::string>* m_name = nullptr;
};
