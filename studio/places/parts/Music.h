#pragma once

#include "studio/kit/Kit.h"

// What the Song House is furnished with.
namespace Zorvan::Studio {

// A quaver of about a metre, as thick as a cushion.
void MusicNote(Kit& kit, Vector3 head, float size, Paint paint);
// A screen on a wall at z = 0 that the app fills; it finds it by its marker, which lies on the
// screen's middle and faces away from the wall.
void WallScreen(Kit& kit, const char* marker, Vector3 foot, Vector2 size, Paint frame);
void Loudspeaker(Kit& kit, Vector3 foot, float yaw, Paint cone);
void MicrophoneStand(Kit& kit, Vector3 foot, Paint head);
// From the ceiling, with its beam; the lean is towards +z.
void Spotlight(Kit& kit, Vector3 at, float lean, Paint colour, float reach);
// Tiles along u: an octave of a piano.
Picture PianoKeys();

}  // namespace Zorvan::Studio
