#pragma once

#include <malloc.h>
#include <sanitizer/allocator_interface.h>

#include <cstddef>

namespace Zorvan {

// What the program holds on the heap.
inline std::size_t BytesInUse() {
#if __has_feature(address_sanitizer)
  return __sanitizer_get_current_allocated_bytes();
#else
  return mallinfo2().uordblks;
#endif
}

}  // namespace Zorvan
