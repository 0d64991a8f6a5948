/*
 * Models a round table on four legs.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  Legs(kit, {.26, .26}, .32f);
  kit.Lathe({}, {{0, .31}, {.46, .31}, {.49, .335}, {.47, .36}, {.44, .36}, {.22, .36}, {0, .36}},
            Oak, 32);
}

// The top box ends at .34 + .02 = .36, level with the table's surface.
const Furniture table({.Name = "table",
                       .Build = Build,
                       .Top = BoxOn({0, .34, 0}, {.72, .02, .72})});

}  // namespace
}  // namespace Zorvan::Studio
