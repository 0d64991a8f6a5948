#pragma once

namespace Zorvan {

class Tour;

void FirstStart(Tour& tour);

struct Chapter {
  const char* Title;
  void (*Play)(Tour& tour);
};
// In the order in which the tour plays them; each begins where the last one ended.
constexpr Chapter Chapters[] = {
    {"A new user comes to the city", FirstStart},
};

}  // namespace Zorvan
