#pragma once

#include <cstddef>

namespace Zorvan {

// Asks for memory a few steps before a loop reads it. A crowd's bones and renderers lie all over
// the heap, and waiting for them one after the other is most of its frame. Any address will do.
template <class T>
void Prefetch(const T* start, std::size_t bytes = sizeof(T)) {
  constexpr std::size_t CacheLine = 64;
  if (!start || bytes == 0) return;
  const char* first = reinterpret_cast<const char*>(start);
  for (std::size_t at = 0; at < bytes; at += CacheLine) __builtin_prefetch(first + at);
  __builtin_prefetch(first + bytes - 1);
}

}  // namespace Zorvan
