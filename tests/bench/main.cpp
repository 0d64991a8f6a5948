#include <benchmark/benchmark.h>

#include "engine/platform/LargeBlocks.h"

int main(int argc, char** argv) {
  // As the app does.
  Zorvan::GiveBackLargeBlocks();
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
