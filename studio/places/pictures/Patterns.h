#pragma once

#include "studio/kit/Picture.h"

// Near-white pictures that repeat without a seam and take the colour of their surface.
namespace Zorvan::Studio::Patterns {

Picture Paving();
Picture Setts();  // one row of four stones, for curves
Picture Flagstones();
Picture Bricks();
Picture Planks();
Picture Asphalt();
Picture RoofTiles();
Picture Lawn();
Picture Chequers();
Picture Coffer();
Picture Medallion();  // round, for a rug
Picture Slats();
Picture Stripes();
Picture Rails();     // cut out
Picture Scallops();  // cut out: the hem of a striped awning

}  // namespace Zorvan::Studio::Patterns
