/*
 * Builds a small potted plant from PottedLeaves with explicit .Body bounds .46 high.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

const Furniture plant({.Name = "plant",
                       .Build = [](Kit& kit) { PottedLeaves(kit, {}, .36f, Clay); },
                       .Body = BoxOn({}, {.2, .46, .2})});

}  // namespace
}  // namespace Zorvan::Studio
