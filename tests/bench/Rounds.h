#pragma once

#include <cstdlib>

namespace Zorvan {

// How often a benchmark runs: with ZORVAN_BENCH_ONCE once, which only tells that it still does.
inline int Rounds(int usual) {
  return std::getenv("ZORVAN_BENCH_ONCE") ? 1 : usual;
}

}  // namespace Zorvan
