#pragma once

#include <utility>

// A flag that is set as long as at least one Holder holds it. For the main thread only; it blocks nothing by itself.
//     Lock::Holder m_lock;                       // a member or a local variable; its destructor releases the lock
//     m_lock = MainManager::LockRaycast.Hold();
//     m_lock.Release();
class Lock {
public:
    class [[nodiscard]] Holder {
    public:
        Holder() = default;
        Holder(Holder&& other) : m_lock(std::exchange(other.m_lock, nullptr)) {}
        Holder& operator=(Holder&& other) {
            std::swap(m_lock, other.m_lock);
            other.Release();
            return *this;
        }
        ~Holder() { Release(); }

        void Release() {
            if (Lock* lock = std::exchange(m_lock, nullptr)) --lock->m_holders;
        }
        explicit operator bool() const { return m_lock; }

    private:
        friend class Lock;
        explicit Holder(Lock& lock) : m_lock(&lock) { ++lock.m_holders; }
        Lock* m_lock = nullptr;
    };

    Lock() = default;
    Lock(const Lock&) = delete;

    Holder Hold() { return Holder(*this); }
    operator bool() const { return m_holders > 0; }

private:
    int m_holders = 0;
};
