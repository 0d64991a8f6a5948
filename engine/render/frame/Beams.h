#pragma once

#include "engine/render/frame/Frame.h"

// Light that shows in the air, as lasers and spotlights have it.
namespace Zorvan::Beams {

// Turns a draw with the shader "Beam" into soft ribbons that face the eye, whatever its mesh was.
void Cast(MeshDraw& draw, const Viewpoint& from);

}  // namespace Zorvan::Beams
