#include "engine/app/Heap.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>

void Heap::UseHugePages() {
    constexpr std::uintptr_t PAGE = 2 << 20, SIZE = 32 * PAGE;
    mallopt(M_ARENA_MAX, 1);  // otherwise each thread gets a heap of its own, which never shrinks
    mallopt(M_TOP_PAD, SIZE);
    mallopt(M_MMAP_THRESHOLD, 4 << 20);  // previews stay on the heap; larger photos return to the system when freed
    void* const first = std::malloc(PAGE);
    const std::uintptr_t begin = reinterpret_cast<std::uintptr_t>(first) / PAGE * PAGE + PAGE;
    const std::uintptr_t end = reinterpret_cast<std::uintptr_t>(sbrk(0));
    // With a memory checker, malloc does not use sbrk(), and `end` may lie before `begin`.
    if (begin < end) madvise(reinterpret_cast<void*>(begin), end - begin, MADV_HUGEPAGE);
    std::free(first);
}

void Heap::KeepPicturesOffHeap() { mallopt(M_MMAP_THRESHOLD, 1 << 20); }
