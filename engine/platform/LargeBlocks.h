#pragma once

#include <malloc.h>

namespace Zorvan {

// Once, before there are threads: textures and models of a place that was left go back to the
// system at once. By itself the allocator comes to keep blocks of up to 32 MB, and small ones that
// settle between them hold hundreds of megabytes that nobody uses.
inline void GiveBackLargeBlocks() {
  // More than a screen's picture, which is made anew in each frame.
  mallopt(M_MMAP_THRESHOLD, 12 << 20);
  // Without this, which the first line fixes too, each small block at the end would go back.
  mallopt(M_TRIM_THRESHOLD, 16 << 20);
}

}  // namespace Zorvan
