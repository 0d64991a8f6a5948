/*
 * Models a retro television showing a still picture, with a separate video surface described in
 * .Life.
 */
#include "studio/places/pictures/Signs.h"
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  Legs(kit, {.26, .1}, .3f);
  kit.Box({0, .28, 0}, {.86, .5, .3}, Oak, .045f);
  kit.Box({-.08, .325, .14}, {.64, .41, .03}, Navy, .02f);
  kit.Panel({-.08, .37, .1555}, {.576, .324}, 0xffffff, Signs::Poster(2));
  for (const float y : {.6f, .48f}) {
    const auto facing = kit.At({.335, y, .15}, 0, 90);
    kit.Lathe({}, {{.04, 0}, {.036, .022}, {0, .022}}, Brass, 16);
  }
  // Gives four grille bars, at .35, .372, .394 and .416.
  for (float y = .35f; y < .42f; y += .022f) kit.Box({.335, y, .15}, {.09, .008, .008}, Walnut);
  for (const float side : {-1.f, 1.f}) {
    const Vector3 tip{side * .2f, 1.08, -.04};
    kit.Rod({0, .78, -.04}, tip, .005f, Steel);
    kit.Ball(tip, .014f, Coral);
  }
}

// The film quad matches the painted screen's size and centre (.37 + .324 / 2 = .532) but lies
// slightly in front, so it covers the still once made active.
const Furniture television(
    {.Name = "television",
     .Build = Build,
     .Body = BoxOn({}, {.86, .8, .34}),
     .Life = R"(VideoPlayerController videoPlayer=film audioSource=film renderer=film
object film at=-0.08,0.532,0.162 turn=0,180,0 scale=0.576,0.324,1 active=false
  MeshRenderer shape=quad shader=Unlit shadows=off
  AudioEmitter minDistance=0.6 maxDistance=5
  VideoPlayer isLooping=true
)"});

}  // namespace
}  // namespace Zorvan::Studio
