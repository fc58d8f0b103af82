#pragma once

#include "engine/base/Lock.h"
#include "engine/ui/Rect.h"

// Covers the screen with an object made from a template. Meanwhile, touches on the plan are ignored.
class Overlay {
public:
    explicit Overlay(const char* path) : m_path(path) {}

    // Creates the object below `parent`, or on the visible canvas. Does nothing while it is shown.
    void Show(Ref<Object> parent = nullptr);
    void Hide();
    bool IsShown() const { return m_object && !m_object->Destroyed(); }
    Ref<Object> Shown() const { return IsShown() ? m_object : nullptr; }

private:
    const char* m_path;
    Ref<Object> m_object;
    Lock::Holder m_lock;
};
