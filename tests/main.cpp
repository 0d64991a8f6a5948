#include <gtest/gtest.h>
#include <malloc.h>

#include "engine/core/Tasks.h"

// Each allocation notes who asked for it, which takes long for whole stacks.
extern "C" const char* __asan_default_options() {
  return "malloc_context_size=8";
}

int main(int argc, char** argv) {
  const Zorvan::WorkersOfMain workers;
  // Each test brings up an app: memory that went back to the system would be paid for again.
  mallopt(M_MMAP_MAX, 0);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
