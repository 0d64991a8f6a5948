#pragma once

// The body under all clothes. It comes in pieces, so that a garment can hide what it covers.

#include "studio/avatar/kit/Tailor.h"

namespace Zorvan::Studio::Tailoring {

constexpr Paint FairSkin = 0xffe4d2;

// The pictures that give the body and the head a skin.
Decal& PaintBodySkin(Tailor& t, Paint skin);
Decal& PaintHeadSkin(Tailor& t, Paint skin);

// With the ears and the neck.
void BareHead(Tailor& t, Paint skin = FairSkin);
// How far forward the face is at a place, both measured from the skull's centre.
float FaceDepth(Vector2 place);
// The face is lit nearly flat and gets no rim light: true normals cut it into patches.
void LightAsFace(Stitch& stitch, Vector3 trueNormal);
void OnHead(Tailor& t, Vector3 at = {}, Vector3 degrees = {});

// These model the right side.
void BareArm(Tailor& t);
void BareHand(Tailor& t, std::optional<Paint> glove = {});
Stitches FootShape(Tailor& t, Paint paint, float grow = 0);
void OnLeg(Tailor& t);
// The leg between two heights, this much thicker.
Rings LegRings(float top, float bottom, float grow = 0);
void Bare(Stitches stitches);

}  // namespace Zorvan::Studio::Tailoring
