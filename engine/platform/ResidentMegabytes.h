#pragma once

#include <unistd.h>

#include <fstream>

namespace Zorvan {

// What the process holds of the machine's memory.
inline double ResidentMegabytes() {
  std::size_t all = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> all >> resident;
  return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / 1e6;
}

}  // namespace Zorvan
