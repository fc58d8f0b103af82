#pragma once

#include "engine/scene/Kind.h"
#include "engine/scene/Template.h"

// The one scene: makes, finds and destroys objects.
namespace Scene {

Ref<Object> New(std::string name);
// The scene itself: all its objects stand before the first OnCreate.
void Open(const Template& scene);
// A tree without parent, placed as the original; a parent gets it afterwards, and it keeps its local place.
Ref<Object> Create(const Template& original, Ref<Object> parent = nullptr);

Ref<Object> Find(std::string_view name);  // active ones only
std::vector<Ref<Object>> Roots();
template <class T>
Ref<T> Get() {  // hidden ones too
    for (const Ref<Object>& root : Roots())
        if (const Ref<T> found = root->Below<T>()) return found;
    return nullptr;
}

// Something visible has changed: the next frame is drawn.
void Redraw();
// The same where no camera sees it: their picture is kept.
void RedrawInterface();
unsigned Changes();       // another number after each such change
unsigned WorldChanges();  // and after those that cameras may see

// Called with each running component that is about to be hidden, switched off or destroyed: pointer events bring to an
// end what they have begun on it.
inline void (*BeforeStop)(Component&) = nullptr;

// Tells of an error that left a callback.
void Report(std::string_view where, std::exception_ptr error = std::current_exception());

}

// Takes an object with all below it, or one component, out of the scene at once. Refs to it stay readable until the end
// of the frame.
void Destroy(Ref<Object> object);
void Destroy(Ref<Component> component);
// The same, but refs read none at once: for what is asked for again in the same frame.
void DestroyNow(Ref<Object> object);
void DestroyNow(Ref<Component> component);

// What the frame loop calls, in the order of the frame.
namespace SceneFrame {

void StartPending();
void FixedStep();
void Frame();
void LateFrame();
void Routines(WaitKind kind);
void FreeDestroyed();
void Pause(bool paused);
void Focus(bool focused);
void Quit();  // tells every component, then destroys the scene

}
