#pragma once

namespace Heap {

// The graphics driver and the first screen fill some 25 MB, pictures and houses more. The system is slow to hand memory
// out in its usual small pages, so the heap gets its first 64 MB in large ones, which count only when they are used. To
// be called before there is much on it.
void StartLarge();

// Once the first screen stands: each new picture has memory of its own, which the system gets back with its end. In the
// heap they would leave holes that soon nothing large fits into.
void GiveBackPictures();

}
