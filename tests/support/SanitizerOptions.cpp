// What the tests and the tour need of the address sanitizer. Each allocation notes who asked for it,
// which takes long for whole stacks; and each test and chapter brings up apps, so memory that went back
// to the system would be paid for again. What was freed is set apart for a while, to find who still uses
// it: a quarter of the usual amount is whole scenes, and an eighth faster.
extern "C" const char* __asan_default_options() {
  return "malloc_context_size=8:allocator_release_to_os_interval_ms=-1:quarantine_size_mb=64";
}
