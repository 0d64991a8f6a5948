#pragma once

#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

// Trees are about five metres high at size 1, and their trunks are solid.
void Tree(Kit& kit, Vector3 foot, float size = 1);
void CherryTree(Kit& kit, Vector3 foot, float size = 1);
// A step high, for a tree to stand in.
void GrassRound(Kit& kit, Vector3 foot, float radius);
void Willow(Kit& kit, Vector3 foot, float size = 1);
void Pine(Kit& kit, Vector3 foot, float size = 1);
void Palm(Kit& kit, Vector3 foot, float size = 1);

void Bush(Kit& kit, Vector3 center, float radius, bool hasFlowers = false, float lowest = -100);
// Leaves that arch out of one point: a fern, a banana plant, a palm's crown.
void Rosette(Kit& kit, Vector3 root, float length, Paint paint, int leaves, const Picture& leaf);
// Two crossed cards.
void Tuft(Kit& kit, Vector3 foot, Vector2 size, Paint paint, const Picture& picture);
void FlowerPot(Kit& kit, Vector3 foot, float size = 1);
void PottedPalm(Kit& kit, Vector3 foot, float size = 1);
void HangingBasket(Kit& kit, Vector3 hook, float drop);
void Planter(Kit& kit, Vector3 foot, float width, Paint box);
// A round raised bed with flowers along its rim; its soil is 0.4 high.
void FlowerBed(Kit& kit, Vector3 foot, float radius);
void Hedge(Kit& kit, Vector3 from, Vector3 to, float height);

}  // namespace Zorvan::Studio
