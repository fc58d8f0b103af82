#pragma once

#include "engine/scene/Kind.h"
#include "engine/scene/Template.h"

// The scene, of which there is only one: creates, finds and destroys objects.
namespace Scene {

Ref<Object> New(std::string name);
// Creates all objects of a scene file. OnCreate is first called when all of them exist.
void Open(const Template& scene);
// Creates the objects of a template. The tree is attached to the parent after OnCreate, and keeps its local position.
Ref<Object> Create(const Template& original, Ref<Object> parent = nullptr);

Ref<Object> Find(std::string_view name);  // the first active object with this name
std::vector<Ref<Object>> Roots();
template <class T>
Ref<T> Get() {  // the first component of this class, also on hidden objects
    for (const Ref<Object>& root : Roots())
        if (const Ref<T> found = root->Below<T>()) return found;
    return nullptr;
}

// Requests that the next frame is drawn, because the 3D world has changed.
void Redraw();
// Requests that the next frame is drawn, because the interface has changed. The picture of the 3D world may be reused.
void RedrawInterface();
unsigned Changes();       // counts all calls of Redraw and RedrawInterface
unsigned WorldChanges();  // counts the calls of Redraw only

// Called when a running component is hidden, disabled or destroyed, before its OnDeactivate. Ui ends the presses and
// drags that the component is handling.
inline void (*BeforeStop)(Component&) = nullptr;

// Logs an exception that was thrown by a callback.
void Report(std::string_view where, std::exception_ptr error = std::current_exception());

}

// Removes an object with all its descendants, or one component, from the scene at once. Refs to the removed objects and
// components stay valid until the end of the frame.
void Destroy(Ref<Object> object);
void Destroy(Ref<Component> component);
// As Destroy, but refs become null at once. For code that checks its refs again in the same frame.
void DestroyNow(Ref<Object> object);
void DestroyNow(Ref<Component> component);

// The scene's part of a frame, called by the frame loop in App.cpp.
namespace SceneFrame {

void StartPending();
void FixedStep();
void Frame();
void LateFrame();
void Routines(WaitKind kind);
void FreeDestroyed();
void Pause(bool paused);
void Focus(bool focused);
void Quit();  // calls OnQuit on every component, then destroys all objects

}
