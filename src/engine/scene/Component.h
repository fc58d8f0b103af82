#pragma once

#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"

struct Pointer;
struct Stroke;

// The virtual functions of Component that are only called on classes that override them; see Kind::Overrides.
enum class Callback {
    FixedStep,
    Frame,
    LateFrame,
    RectChange,
    Move,
    Children,
    Press,
    Release,
    Tap,
    DragBegin,
    Drag,
    DragEnd,
    Select,
    Deselect,
    Stroke,
};

// Base class of everything that gives an object its behaviour. Work begins in OnCreate, when the properties of the
// template are set. A constructor, if any, only sets default values.
class Component : public Listener {
public:
    Property<bool> Enabled{*this, &Component::EnabledChanged, true};
    bool Running() const { return m_running; }  // whether enabled, on an object that is active in the scene

    // --- Life
    virtual void OnCreate() {}  // before the creating call returns; properties and children are in place
    virtual void OnStart() {}   // once, when first active, after the creating call has returned
    virtual void OnActivate() {}
    virtual void OnDeactivate() {}
    virtual void OnDestroy() {}

    // --- Time
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}

    // --- The app as a whole; also called on disabled components and hidden objects
    virtual void OnPause(bool) {}  // true: the window has been minimised; false: it is shown again
    virtual void OnFocus(bool) {}  // whether the window now has the keyboard focus
    virtual void OnQuit() {}

    // --- Place
    virtual void OnRectChange() {}
    virtual void OnMove() {}      // the object has moved; not called again until ToWorld() has been called
    virtual void OnChildren() {}  // a child was added, removed, reordered, shown or hidden

    // --- Pointers
    virtual bool Hits(vec2) const { return true; }  // hit test for a pixel inside the object's rect
    virtual void OnPress(const Pointer&) {}
    virtual void OnRelease(const Pointer&) {}
    virtual void OnTap(const Pointer&) {}
    virtual bool TakesDrag(const Pointer&) const { return true; }  // false: offers the drag to the parent object
    virtual void OnDragBegin(const Pointer&) {}
    virtual void OnDrag(const Pointer&) {}
    virtual void OnDragEnd(const Pointer&) {}
    virtual void OnSelect() {}
    virtual void OnDeselect() {}

    // --- Keys
    // A key or text that no input field has taken. The selected control is asked first, then all components from the
    // topmost down, until one returns true.
    virtual bool OnStroke(const Stroke&) { return false; }

    // --- Routines
    RoutineHandle Start(Routine routine);  // does nothing if the component is disabled or hidden

    // --- The component's object, and that object's look-ups
    Object& Host() const { return *m_object; }
    bool HasHost() const { return m_object; }  // false while the constructor runs
    const Kind& KindOfThis() const { return *m_kind; }
    const std::string& Name() const { return m_object->Name; }

    Ref<Object> Find(std::string_view path) const { return m_object->Find(path); }
    template <class T>
    Ref<T> Find(std::string_view path) const {
        return m_object->Find<T>(path);
    }
    Ref<Object> TryFind(std::string_view path) const { return m_object->TryFind(path); }
    template <class T>
    Ref<T> TryFind(std::string_view path) const {
        return m_object->TryFind<T>(path);
    }
    template <class T>
    Ref<T> Get() const {
        return m_object->Get<T>();
    }
    template <class T>
    Ref<T> Add() {
        return m_object->Add<T>();
    }
    template <class T>
    Ref<T> GetOrAdd() {
        return m_object->GetOrAdd<T>();
    }
    template <class T>
    Ref<T> Below(Shown shown = Shown::All) const {
        return m_object->Below<T>(shown);
    }
    template <class T>
    std::vector<Ref<T>> AllBelow(Shown shown = Shown::All) const {
        return m_object->AllBelow<T>(shown);
    }
    template <class T>
    Ref<T> Above() const {
        return m_object->Above<T>();
    }

private:
    friend class SceneTree;
    friend class ::Object;
    friend class RoutineRun;
    friend struct Routine::promise_type;

    void EnabledChanged();
    void RefreshRunning();
    void Stop();

    Object* m_object = nullptr;
    const Kind* m_kind = nullptr;
    bool m_created = false;
    bool m_running = false;
    bool m_started = false;
    bool m_inRoutines = false;  // a routine was started on this component or is a member function of it
};
