#pragma once

// Tunes malloc for a fast start and little fragmentation. Used by App alone.
namespace Heap {

// Lets the first 64 MB of the heap use huge pages, which the kernel provides much faster than small ones: the graphics
// driver and the first screen alone fill 25 MB. Unused pages take no memory. Call this before any large allocation.
void UseHugePages();

// From now on, pictures and other large blocks get memory outside the heap, which returns to the system when they are
// freed. On the heap they would cause fragmentation. Call this after the first frame.
void KeepPicturesOffHeap();

}
