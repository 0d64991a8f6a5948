#include <malloc.h>

#include <cstdlib>
#include <iostream>

#include "engine/platform/InProject.h"
#include "studio/frame/ArtCache.h"
#include "studio/frame/Workshop.h"

int main(int count, char** arguments) try {
  using namespace Zorvan::Studio;
  if (count < 2 || count > 3 || *arguments[1] == '-') {
    std::cerr << "usage: zorvan_studio FOLDER [FILTER]\n";
    return 2;
  }
  // Pictures come and go: memory that went back to the system would be paid for again.
  mallopt(M_MMAP_MAX, 0);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  mallopt(M_ARENA_MAX, 2);
  const WorkshopPlan plan{.Orders = Commission::All(),
                          .Sources = Zorvan::InProject(""),
                          .Folder = arguments[1],
                          .Filter = count == 3 ? arguments[2] : "",
                          .BuiltAt = std::filesystem::last_write_time("/proc/self/exe"),
                          // A draft is not worth keeping.
                          .Cache = std::getenv("FILM_DRAFT") ? "" : ArtCache::UsualFolder()};
  return RunWorkshop(plan, std::cout) ? 0 : 1;
} catch (const std::exception& failure) {
  std::cerr << failure.what() << "\n";
  return 1;
}
