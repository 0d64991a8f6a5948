/*
 * Keeps the address and size of each mapping it was given, so that LetRest can release the pages
 * of all of them in one go. One mutex guards the table and the time of the last rest.
 */
#include "engine/store/MappedMemory.h"

#include <sys/mman.h>

#include <chrono>
#include <map>
#include <mutex>

namespace Zorvan {

namespace {

constexpr std::chrono::seconds LeastPause{5};

struct AllMapped {
  // Never destroyed: other static variables may hold files.
  static AllMapped& Get() {
    static auto* const all = new AllMapped;
    return *all;
  }

  std::mutex Mutex;
  std::map<void*, std::size_t> Sizes;
  std::chrono::steady_clock::time_point LastRest;
};

}  // namespace

std::shared_ptr<const void> MappedMemory::Own(void* memory, std::size_t size) {
  AllMapped& all = AllMapped::Get();
  const std::lock_guard lock(all.Mutex);
  all.Sizes[memory] = size;
  // Erasing and unmapping share one lock. Otherwise LetRest could meet an address that is already
  // unmapped, or that a new mapping has taken.
  return {memory, [size](void* begin) {
            AllMapped& others = AllMapped::Get();
            const std::lock_guard lock(others.Mutex);
            others.Sizes.erase(begin);
            munmap(begin, size);
          }};
}

void MappedMemory::LetRest() {
  AllMapped& all = AllMapped::Get();
  const std::lock_guard lock(all.Mutex);
  const auto now = std::chrono::steady_clock::now();
  if (now - all.LastRest < LeastPause) return;
  all.LastRest = now;
  for (const auto& [memory, size] : all.Sizes) madvise(memory, size, MADV_DONTNEED);
}

}  // namespace Zorvan
