/*
 * Registers a screen that hangs on a wall: a lilac box with three glowing balls on top. Its front
 * panel is a part of its own, so that `Life` can name it as the image renderer.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Box({0, -.5, .035}, {1.7, 1, .06}, Lilac, .028f);
  for (const float x : {-.3f, 0.f, .3f}) kit.Ball({x, .54, .035}, .028f, Mustard.Glowing(1));
  // The box reaches z = .035 + .06 / 2 = .065, so at .068 the panel stands .003 before it.
  const auto middle = kit.At({0, 0, .068});
  const auto part = kit.Part("screen");
  const auto screen = kit.Of(Finish::Screen);
  kit.Panel({0, -.45, 0}, {1.6, .9}, 0xffffff);
}

// A fixture of performers' rooms.
const Furniture display({.Name = "wall_display",
                         .Build = Build,
                         .Stands = Stands::OnWall,
                         .Life = R"(Outline enabled=false
InteractableWebviewDisplay outlines=. imageRenderer=screen
object activateCollider layer=InteractableRange
  BoxCollider center=0,-0.5,1.2 size=3,3,2.4 trigger=true
object interactCollider layer=InteractionObject active=false
  BoxCollider center=0,0,0.1 size=1.7,1,0.1 trigger=true
)"});

}  // namespace
}  // namespace Zorvan::Studio
