#pragma once

#include "engine/base/Lock.h"
#include "engine/ui/Rect.h"

// Something made from a template that covers the screen, once at a time. Nothing in the scene can be touched below it.
class Overlay {
public:
    explicit Overlay(const char* path) : m_path(path) {}

    void Show(Ref<Object> parent = nullptr);  // on the visible canvas, unless told otherwise
    void Hide();
    bool IsShown() const { return m_object && !m_object->Destroyed(); }
    Ref<Object> Shown() const { return IsShown() ? m_object : nullptr; }

private:
    const char* m_path;
    Ref<Object> m_object;
    Lock::Holder m_lock;
};
