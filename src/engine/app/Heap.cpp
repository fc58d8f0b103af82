#include "engine/app/Heap.h"

#include <malloc.h>
#include <sys/mman.h>

#include <cstdint>
#include <cstdlib>

void Heap::StartLarge() {
    constexpr std::uintptr_t PAGE = 2 << 20, SIZE = 32 * PAGE;
    mallopt(M_TOP_PAD, SIZE);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);  // pictures, too, come from there
    void* const first = std::malloc(PAGE);
    const std::uintptr_t begin = reinterpret_cast<std::uintptr_t>(first) / PAGE * PAGE + PAGE;
    madvise(reinterpret_cast<void*>(begin), SIZE, MADV_HUGEPAGE);
    std::free(first);
}
