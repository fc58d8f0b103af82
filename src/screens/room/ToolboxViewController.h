#pragma once

#include "base/EnumClasses.h"
#include "ui/screens/NavigationController.h"

// Lets the user choose the usage of a room, or the kind of element to place. The caller acts on the events.
class ToolboxViewController : public ViewController {
public:
    static constexpr const char* View = "RaumViews/ToolboxView";
    Event<RaumNutzungsArt> OnNutzungsartChanged;
    Event<Brimova_Bauteil> OnBauteilChanged;

    void Initialize();
    void ResetView();  // deselects what is selected
    void OnLeftNavButtonClicked() override {}

private:
    template <class Value>
    struct Tool;
    template <class Value>
    void Offer(const char* panel, const I18n_String& none, std::initializer_list<Tool<Value>> tools,
               Event<Value>& chosen);
};
