/*
 * Builds curtains in two states, open and closed, as separately named parts of one model, so that
 * they can be switched without rebuilding. Both states come from the same cloth routine, and the
 * closed one also carries two silhouettes. The node names in the effects must match the names
 * given to the parts.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Cloth(Kit& kit, float from, float to, Paint paint, Paint hem, bool isGathered) {
  const auto hang = [&](float low, float high, Paint colour, int rows) {
    const auto at = [&](float u, float v) {
      const float y = low + (high - low) * v;
      // Draws gathered cloth towards its outer edge, by .3 of the distance at y = .95 and next to
      // nothing at the top, where it keeps its full width on the rod.
      const float waist = isGathered ? .3f * std::exp(-(y - .95f) * (y - .95f) * 5) : 0;
      // The outer edge is the end farther from the window's middle: -1.4 for a cloth from -1.4 to
      // 0.
      const float x = to + (from - to) * u, outer = std::abs(from) > std::abs(to) ? from : to;
      return Vector3{x + (outer - x) * waist, y,
                     .15f + Sin(u * 360 * (isGathered ? 5 : 8)) * .035f};
    };
    const auto cloth = kit.Of(Finish::CutOut);
    for (Point& point : kit.Surface(isGathered ? 20 : 32, rows, at, colour.Glowing(.22f))) {
      // Paints the shade into the folds: the foremost points, at z = .185, keep the colour, and
      // the deepest, at .115, are darkened by .21.
      point.Tint = colour.Darker((.185f - point.Position.Z) * 3).Tint;
    }
  };
  // Hem and cloth meet at .26 without a gap, because folds and waist depend only on u and y.
  // Gathered cloth needs eight rows to show its waist; closed cloth hangs straight and needs one.
  hang(.06f, .26f, hem, 1);
  hang(.26f, 2.36f, paint, isGathered ? 8 : 1);
}

// Shows through the closed cloth.
void Silhouettes(Kit& kit) {
  const auto glass = kit.Of(Finish::Glass);
  const Paint shadow = Navy.Faded(.3f);
  const auto here = kit.At({-.35, .1, .2});
  {
    const auto cat = kit.Part("catOnlySilhouette");
    kit.Panel({}, {.8, .8}, shadow,
              {"cat", 1, 1, [](Brush& brush) {
                 brush.Oval(50, 74, 21, 26, 0xffffff);
                 brush.Oval(50, 36, 25, 20, 0xffffff);
                 brush.Shape({{27, 30}, {28, 6}, {46, 19}}, 0xffffff);
                 brush.Shape({{73, 30}, {72, 6}, {54, 19}}, 0xffffff);
                 brush.Line({{66, 92}, {82, 86}, {86, 72}, {82, 62}}, 0xffffff, 7);
               }});
  }
  const auto beside = kit.At({-.55, 0, 0});
  const auto parcel = kit.Part("cardBoardOnlySilhouette");
  kit.Panel({}, {.42, .38}, shadow);
}

void Build(Kit& kit, Paint paint, Paint hem) {
  kit.Rod({-1.48, 2.38, .15}, {1.48, 2.38, .15}, .016f, Walnut, 8);
  for (const float side : {-1, 1}) {
    kit.Ball({side * 1.48f, 2.38, .15}, .035f, Brass);
    kit.Rod({side * 1.42f, 2.38, 0}, {side * 1.42f, 2.38, .15}, .012f, Walnut);
  }
  {
    // The block ends this part before the closed one begins; otherwise both states would be tied
    // together.
    const auto open = kit.Part("openCurtain");
    Cloth(kit, -1.4f, -.92f, paint, hem, true);
    Cloth(kit, .92f, 1.4f, paint, hem, true);
    // The ties sit where the waist has moved the cloth: its middle goes from 1.16 to 1.16 + .3 x
    // .24 = 1.232.
    for (const float x : {-1.235f, 1.235f}) kit.Box({x, .92, .15}, {.36, .06, .09}, hem, .03f);
  }
  const auto closed = kit.Part("closedCurtain");
  Cloth(kit, -1.4f, 0, paint, hem, false);
  Cloth(kit, 0, 1.4f, paint, hem, false);
  Silhouettes(kit);
}

// Their origin is the middle of the window's sill. They keep clear of the wall, which the window
// takes.
Piece Curtains(std::string name, Paint paint, Paint hem) {
  // The closed cloth and both silhouettes start hidden, so the curtains are first seen open. The
  // colliders at 1.16 and -1.16 are centred on the open cloths, which hang between .92 and 1.4.
  return {.Name = name,
          .Build = [=](Kit& kit) { Build(kit, paint, hem); },
          .Stands = Stands::OnWall,
          .Body = BoxOn({0, .06, .15}, {2.9, 2.36, .1}),
          .Effects = R"(node closedCurtain active=false
node catOnlySilhouette active=false
node cardBoardOnlySilhouette active=false
)",
          .Life = Outlined + R"(object curtains layer=InteractableRange
  BoxCollider center=0,1,0.7 size=3.2,2,1.4 trigger=true
  InteractableCurtains outlines=look interactableRangeTrigger=.
  object closedCurtainCollider layer=InteractionObject
    BoxCollider center=0,1.2,0.2 size=2.8,2.3,0.1 trigger=true
  object openCurtainColliderLeft layer=InteractionObject
    BoxCollider center=1.16,1.2,0.2 size=0.5,2.3,0.1 trigger=true
  object openCurtainColliderRight layer=InteractionObject
    BoxCollider center=-1.16,1.2,0.2 size=0.5,2.3,0.1 trigger=true
)",
          .HasShade = false};
}

const Furniture linen(Curtains("curtain", 0xfcdc94, Linen));
const Furniture night(Curtains("curtain_night", 0x7c84d8, Brass));

}  // namespace
}  // namespace Zorvan::Studio
