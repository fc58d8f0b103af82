#include "engine/app/Heap.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>

void Heap::StartLarge() {
    constexpr std::uintptr_t PAGE = 2 << 20, SIZE = 32 * PAGE;
    mallopt(M_ARENA_MAX, 1);  // else each thread would have a heap of its own, and keep all that it has ever needed
    mallopt(M_TOP_PAD, SIZE);
    mallopt(M_MMAP_THRESHOLD, 4 << 20);  // previews, too, come from there; whole photos go back to the system
    void* const first = std::malloc(PAGE);
    const std::uintptr_t begin = reinterpret_cast<std::uintptr_t>(first) / PAGE * PAGE + PAGE;
    const std::uintptr_t end = reinterpret_cast<std::uintptr_t>(sbrk(0));
    // Otherwise the heap is elsewhere, as with checks of memory, and other things lie behind it.
    if (begin < end) madvise(reinterpret_cast<void*>(begin), end - begin, MADV_HUGEPAGE);
    std::free(first);
}

void Heap::GiveBackPictures() { mallopt(M_MMAP_THRESHOLD, 1 << 20); }
