#pragma once

#include "studio/kit/Picture.h"

// By day they mirror the sky; at night most are lit.
namespace Zorvan::Studio::Windows {

inline constexpr int Kinds = 6;
Picture Pane(int kind);
Picture Lattice();
Picture Arched();  // cut out
Picture Tower();   // many storeys, for the skyline
Picture GlassDoor();

}  // namespace Zorvan::Studio::Windows
