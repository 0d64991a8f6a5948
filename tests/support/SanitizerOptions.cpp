#include <sys/mman.h>

#include <cstddef>
#include <cstdint>

// What the tests and the tour need of the address sanitizer. Each allocation notes who asked for it,
// which takes long for whole stacks; and each test and chapter brings up apps, so memory that went back
// to the system would be paid for again. What was freed is set apart for a while, to find who still uses
// it: a quarter of the usual amount is whole scenes, and an eighth faster.
extern "C" const char* __asan_default_options() {
  return "malloc_context_size=8:allocator_release_to_os_interval_ms=-1:quarantine_size_mb=64";
}

// Large blocks always come fresh from the system, and a page that is fetched by its first write costs
// more than the work on it: pictures and sounds get theirs at once, and in large pieces.
extern "C" void __sanitizer_malloc_hook(const volatile void* block, std::size_t size) {
  constexpr std::size_t Large = 256 << 10, Most = 64 << 20, Page = 4096;
  if (size < Large || size > Most) return;
  const auto begin = (reinterpret_cast<std::uintptr_t>(block) + Page - 1) / Page * Page;
  const auto end = (reinterpret_cast<std::uintptr_t>(block) + size) / Page * Page;
  madvise(reinterpret_cast<void*>(begin), end - begin, MADV_HUGEPAGE);
  madvise(reinterpret_cast<void*>(begin), end - begin, MADV_POPULATE_WRITE);
}
