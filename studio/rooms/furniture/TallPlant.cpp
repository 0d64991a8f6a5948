/*
 * Builds the tall potted plant from PottedLeaves with explicit .Body bounds 1.35 high.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

const Furniture plant({.Name = "tall_plant",
                       .Build = [](Kit& kit) { PottedLeaves(kit, {}, 1.05f, Linen); },
                       .Body = BoxOn({}, {.55, 1.35, .55})});

}  // namespace
}  // namespace Zorvan::Studio
