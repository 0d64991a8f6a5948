/*
 * Models an open laptop with a painted keyboard and picture 1 of Signs::Poster on its screen.
 */
#include "studio/places/pictures/Signs.h"
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Box({}, {.4, .015, .27}, Steel, .006f);
  kit.Mat({0, .017, -.03}, {.35, .13}, 0xffffff,
          {"keys", 2, 1, [](Brush& brush) {
             brush.Ground(Steel);
             // Ten columns by four rows: key 13 is column 3, row 1, drawn at 62, 27.
             for (int key = 0; key < 40; ++key)
               brush.Box(key % 10 * 20 + 2, key / 10 * 25 + 2, 16, 20, 0x9094b0, 3);
           }});
  // Stays in force to the end, so both shapes below lean with the lid.
  const auto lid = kit.At({0, .012, -.125}, 0, -10);
  kit.Box({}, {.4, .27, .012}, Steel, .005f);
  kit.Panel({0, .015, .008}, {.37, .24}, {0xffffff, .9f}, Signs::Poster(1));
}

const Furniture laptop({.Name = "laptop", .Build = Build});

}  // namespace
}  // namespace Zorvan::Studio
