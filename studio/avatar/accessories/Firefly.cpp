/*
 * Makes a firefly that floats beside the wearer, and the looping motion it plays: the commission
 * writes hover.anim, and the accessory asks for it by its path.
 */
#include "engine/model/Glb.h"
#include "studio/avatar/kit/Part.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Commission hover("motion/hover", [](Work& work) {
  AnimationTrack drift{.Path = "item", .Kind = TrackKind::Position};
  // Key 60 repeats key 0 five seconds later, and the angle is multiplied by whole numbers only, so
  // the loop closes without a jump.
  for (int key = 0; key <= 60; ++key) {
    const float angle = Tau * key / 60;
    drift.Times.push_back(key / 12.f);
    drift.Values.insert(drift.Values.end(), {.025f * std::sin(angle), .04f * std::sin(3 * angle),
                                             .1f * std::sin(2 * angle)});
  }
  ModelData model;
  // The name must match the track's Path, or the motion finds no node.
  model.Add(ModelNode{.Name = "item"});
  model.Animations.push_back({.Name = "hover", .Tracks = {drift}});
  work.Write("Avatar/motion/hover.anim", WriteGlb(model));
});

const Accessory firefly("floating/firefly", "back_attach", [](Tailor& t) {
  t.Play("motion/hover.anim");
  t.Within({-.42, 1.32, .04}, {20, 50, 0}, [&] {
    t.Blob({0, -.02, -.04}, {.038, .038, .046}, Paint(0xe8ff7a, 1), 12);
    t.Ball({0, .004, .012}, .03, 0x5a5078, 10);
    for (const float side : {-1, 1}) {
      t.Ball({side * .013f, .01, .038}, .007, Cream);
      t.Cord({{side * .01f, .03, .02}, {side * .022f, .062, .035}}, .003, Ink);
      // `side` mirrors both the place and the tilt, so the wings spread apart.
      t.Within({side * .012f, .028, -.02}, {0, 0, side * -55}, [&] {
        t.Blob({0, .034, 0}, {.005, .036, .02}, Paint(0xe0f4ff, .4), 8);
      });
    }
  });
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
