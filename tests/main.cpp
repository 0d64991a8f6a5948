#include <gtest/gtest.h>
#include <malloc.h>

#include "engine/core/Tasks.h"

int main(int argc, char** argv) {
  const Zorvan::WorkersOfMain workers;
  // Each test brings up an app: memory that went back to the system would be paid for again.
  mallopt(M_MMAP_MAX, 0);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
