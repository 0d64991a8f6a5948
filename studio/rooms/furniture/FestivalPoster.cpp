/*
 * Hangs picture 0 of Signs::Poster in a linen frame of .66 by .44 and marks the piece as standing
 * on a wall.
 */
#include "studio/places/pictures/Signs.h"
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

const Furniture poster({.Name = "festival_poster",
                        .Build =
                            [](Kit& kit) {
                              Frame(kit, {.66, .44}, Linen, Signs::Poster(0));
                            },
                        .Stands = Stands::OnWall});

}  // namespace
}  // namespace Zorvan::Studio
