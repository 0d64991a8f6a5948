/*
 * Models a bowl with weed and a fish, then wraps them in two faded glass-finish shells.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Lathe({}, {{0, 0}, {.07, 0}, {.1, .03}, {0, .04}}, 0xf0e0c0, 14);
  for (const float x : {-.05f, -.02f}) kit.Egg({x, .09, -.04}, {.014, .065, .008}, 0x58b070);
  {
    // The enclosing braces end this tilted frame before the bowl is made.
    const auto fish = kit.At({.02, .115, .02}, 20);
    kit.Egg({}, {.04, .026, .018}, {0xff7040, .4f});
    kit.Egg({-.048, 0, 0}, {.02, .028, .005}, {0xffa070, .4f});
    kit.Ball({.024, .006, .014}, .005f, Navy, 5);
  }
  const auto glass = kit.Of(Finish::Glass);
  // This shell closes at height .17 like a water surface; the next one starts from the same edge,
  // radius .115.
  kit.Lathe({}, {{.07, 0}, {.12, .045}, {.135, .11}, {.115, .17}, {0, .17}},
            Paint(0x88d8f8, .4f).Faded(.25f), 18);
  kit.Lathe({}, {{.115, .17}, {.085, .21}, {.09, .225}, {.115, .24}},
            Paint(0xb8d8ff, .4f).Faded(.4f), 18);
}

const Furniture bowl({.Name = "goldfish_bowl", .Build = Build});

}  // namespace
}  // namespace Zorvan::Studio
