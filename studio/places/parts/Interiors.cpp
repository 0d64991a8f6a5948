/*
 * Builds the shell and fittings of indoor rooms from a kit's boxes, lathes, tiles and lamps. A
 * scope held in a local shifts or restyles what is built until its block ends, so its place among
 * the calls matters. The signed doorway builds the plain one, then adds its board.
 */
#include "studio/places/parts/Interiors.h"

#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/pictures/Patterns.h"

namespace Zorvan::Studio {

using namespace Palette;

void Hall(Kit& kit, Vector3 size, const HallLook& look) {
  const auto fine = kit.CutTo(.8f);
  for (int side = 0; side < 4; ++side) {
    const float length = side % 2 ? size.Z : size.X;
    // Sides 0 and 2 span X and stand Z / 2 out, the others the reverse: a hall 12 by 8 has walls
    // 12 long at 4 and 8 long at 6. Each faces the middle, so positive local z is inside the room.
    const auto wall = kit.At(Toward(side * 90 + 180, (side % 2 ? size.X : size.Z) / 2), side * 90);
    kit.Block({0, 0, -.5}, {length + 2, size.Y, 1.1});
    kit.Tiled({length / 2, 0, 0}, {-length, 0, 0}, {0, size.Y, 0}, 1.6f, look.Wall,
              Patterns::Stripes());
    {
      const auto finer = kit.CutTo(.35f);
      kit.Tiled({length / 2, 0, .03}, {-length, 0, 0}, {0, 1, 0}, 1.2f, look.Dado.Glowing(.2f),
                Patterns::Slats());
    }
    kit.Box({0, 1, 0}, {length, .07, .14}, Cream);
    kit.Box({0, size.Y - .4f, 0}, {length, .4, .7}, look.Ceiling);
    kit.Box({0, size.Y - .46f, 0}, {length, .06, .5}, look.Cove.Glowing(1));
    // Lamps start 1.5 from one end and follow every 3: a wall 12 long gets four, at -4.5, -1.5,
    // 1.5 and 4.5.
    for (float x = 1.5f - length / 2; x < length / 2; x += 3)
      kit.Lamp({x, size.Y - 1, .8}, look.Cove, .7f, 3.5f);
  }
  kit.Tiled({-size.X / 2, size.Y, size.Z / 2}, {size.X, 0, 0}, {0, 0, -size.Z}, 2,
            look.Ceiling.Glowing(.3f), Patterns::Coffer());
  kit.Block({0, size.Y, 0}, {size.X, .5, size.Z});
}

void Doorway(Kit& kit, Paint frame) {
  for (const float side : {-1, 1}) {
    const auto solid = kit.Solid();
    kit.Box({side * 1.3f, 0, .1}, {.3, 3, .4}, frame, .05f);
    kit.Box({side * .58f, 0, .08}, {1.14, 2.9, .08}, frame.Lighter(.6f).Glowing(.25f));
    kit.Egg({side * .58f, 1.75, .12}, {.26, .26, .03}, {0xffe8b8, .85f}, 12);
    kit.Box({side * .13f, .8, .15}, {.04, .5, .05}, Gold);
  }
  kit.Box({0, 2.9, .1}, {2.9, .3, .4}, frame, .05f);
  kit.Lamp({0, 2.4, 1.2}, frame.Lighter(.6f), 1.2f, 4);
}

void Doorway(Kit& kit, Paint frame, const Picture& sign) {
  Doorway(kit, frame);
  Signboard(kit, {0, 3.2, .12}, 2.3f, Cream, sign);
}

void PendantLamp(Kit& kit, Vector3 ceiling, float drop, Paint shade) {
  const auto here = kit.At(ceiling - Vector3{0, drop, 0});
  kit.Rod({}, {0, drop, 0}, .01f, Iron, 3);
  kit.Lathe({}, {{0, 0}, {.36, -.04}, {.3, .14}, {.14, .27}, {0, .3}}, shade.Glowing(.5f), 12);
  kit.Ball({0, -.07, 0}, .14f, Bulb);
  kit.Lamp({0, -.5, 0}, Warm, 1.5f, 6.5f);
}

void Rug(Kit& kit, Vector3 center, float radius, Paint inner, Paint outer) {
  const auto here = kit.At(center + Vector3{0, .012, 0});
  kit.Lathe({}, {{radius, 0}, {radius - .3f, 0}}, outer, 32);
  kit.Lathe({}, {{radius - .3f, 0}, {radius - .4f, 0}}, Cream, 32);
  const auto field = [=](float u, float v) { return Toward(-u * 360, (1 - v) * (radius - .4f)); };
  const Vector3 middle = kit.Here().Position;
  // Lays the pattern flat across the disc instead of around it. At radius 2 the rim lies 1.6 out,
  // and 1.6 / 3.2 + .5 gives 1. The radius must exceed .4, or no field is left to divide by.
  for (Point& point : kit.Surface(32, 3, field, inner, Patterns::Medallion())) {
    const Vector3 offset = (point.Position - middle) / (2 * radius - .8f);
    point.Uv = {.5f + offset.X, .5f + offset.Z};
  }
}

void FramedPicture(Kit& kit, Vector3 foot, Vector2 size, Paint frame, const Picture& picture) {
  // The frame's front lies at .06, so the picture at .07 stays just before it.
  kit.Box(foot - Vector3{0, .08, 0}, {size.X + .16f, size.Y + .16f, .12}, frame);
  kit.Panel(foot + Vector3{0, 0, .07}, size, Backlit, picture);
}

}  // namespace Zorvan::Studio
