#pragma once

#include "studio/kit/Kit.h"

// What stands about in streets and halls. All of it is solid.
namespace Zorvan::Studio {

// Its two markers "seat_N" are where an avatar stands to sit down.
void Bench(Kit& kit, Vector3 foot, float yaw);
void Sofa(Kit& kit, Vector3 foot, float yaw, float width, Paint cloth);
void Stool(Kit& kit, Vector3 foot, Paint seat);
// With two stools.
void CafeTable(Kit& kit, Vector3 foot, Paint colour);
void Parasol(Kit& kit, Vector3 foot, Paint colour, Paint stripe);
void VendingMachine(Kit& kit, Vector3 foot, Paint colour);
void MenuBoard(Kit& kit, Vector3 foot, float yaw, const Picture& menu);
void Crates(Kit& kit, Vector3 foot);
void CapsuleMachines(Kit& kit, Vector3 foot);
void Bicycle(Kit& kit, Vector3 foot, float yaw, Paint colour);
void PostBox(Kit& kit, Vector3 foot, float yaw);
void Car(Kit& kit, Vector3 foot, float yaw, Paint colour);
// Keeps the walker in, however high it is.
void Railing(Kit& kit, Vector3 from, Vector3 to, Paint paint, float height = .95f);
// Striped cloth that slopes down from `back` towards +z.
void Awning(Kit& kit, Vector3 back, float width, float depth, Paint colour, Paint stripe);
// A board of four to one in a frame.
void Signboard(Kit& kit, Vector3 foot, float width, Paint frame, const Picture& picture);

}  // namespace Zorvan::Studio
