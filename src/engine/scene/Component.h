#pragma once

#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"

struct Pointer;
struct Stroke;

// What a component can be called for. Only those that override a function are ever called.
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

// Does the work of an object. Components have no constructor and begin in OnCreate.
class Component : public Listener {
public:
    Property<bool> Enabled{*this, &Component::EnabledChanged, true};
    bool Running() const { return m_running; }  // enabled, on an object that is active in the scene

    // --- Life
    virtual void OnCreate() {}  // inside the call that makes it, with properties and children in place
    virtual void OnStart() {}   // once, as soon as it is active and the creating call has returned
    virtual void OnActivate() {}
    virtual void OnDeactivate() {}
    virtual void OnDestroy() {}

    // --- Time
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}

    // --- The app as a whole; hidden ones hear it too
    virtual void OnPause(bool) {}
    virtual void OnFocus(bool) {}
    virtual void OnQuit() {}

    // --- Place
    virtual void OnRectChange() {}
    virtual void OnMove() {}      // once, until the object's place has been read again
    virtual void OnChildren() {}  // a child was added, taken away, moved, shown or hidden

    // --- Pointers
    virtual bool Hits(vec2) const { return true; }  // whether a pixel inside its rect belongs to it
    virtual void OnPress(const Pointer&) {}
    virtual void OnRelease(const Pointer&) {}
    virtual void OnTap(const Pointer&) {}
    virtual bool TakesDrag(const Pointer&) const { return true; }  // else one that begins so is for what is above
    virtual void OnDragBegin(const Pointer&) {}
    virtual void OnDrag(const Pointer&) {}
    virtual void OnDragEnd(const Pointer&) {}
    virtual void OnSelect() {}
    virtual void OnDeselect() {}

    // --- Keys
    // One that is not written into a text. The selected control is asked first, then all from the uppermost down; true:
    // it was meant for this one.
    virtual bool OnStroke(const Stroke&) { return false; }

    // --- Routines
    Started Start(Routine routine);

    // --- Its object, with the look-ups of the object
    Object& Host() const { return *m_object; }
    bool HasHost() const { return m_object; }  // not yet while a constructor sets its properties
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
    bool m_inRoutines = false;  // some routine runs on it or in a function of its
};
