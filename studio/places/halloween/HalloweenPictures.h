#pragma once

#include "studio/kit/Picture.h"

namespace Zorvan::Studio::Halloween {

// The carved face of a lantern, cut out.
inline constexpr int Faces = 4;
Picture PumpkinFace(int kind);
Picture GhostFace();  // cut out
// Scaled like a dragon's back, two by three.
Picture Shingles();
Picture PlankDoor();
// A moon with a bat before it.
Picture MoonWindow();
Picture Epitaph(int kind);  // cut out
Picture Bat();              // cut out
Picture Cobweb();           // cut out, in one corner
Picture FallenLeaves();     // cut out, for the ground

}  // namespace Zorvan::Studio::Halloween
