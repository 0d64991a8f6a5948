#pragma once

#include "studio/kit/Picture.h"

// Cut-out pictures of plants, near white so that one serves for every colour.
namespace Zorvan::Studio::Greenery {

Picture Leaves();
Picture Blossom();
Picture Strands();  // hanging: willow, wisteria, ivy
Picture Frond();    // from its stalk at the bottom
Picture BroadLeaf();
Picture Blades();
Picture Flowers();    // a clump seen from the side, in its own colours
Picture Bluebells();  // likewise
Picture Petals();     // strewn on the ground

}  // namespace Zorvan::Studio::Greenery
