/*
 * Holds the wand's paths as keyed frames, samples them at a given time and puts a wearer's hands
 * on the result. A caller picks a path, asks WandAt for the frame at a moment and passes that
 * frame to one of the pose functions. Both paths start and end at WandAtRest, so they join the
 * resting pose without a jump.
 */
#include "studio/avatar/cleaners/Wand.h"

#include <array>

#include "engine/math/Math.h"

namespace Zorvan::Studio::Tailoring {

namespace {

// Normalises the direction, so keys can give rough ones such as {.35, .3, .8}. It must not be
// parallel to up, or the roll is undefined.
Frame Pointing(Vector3 grip, Vector3 mouthwards, Vector3 up = Vector3::Up()) {
  return {grip, Quaternion::LookRotation(mouthwards.Normalized(), up)};
}

}  // namespace

const Frame& WandAtRest() {
  // The wand stands almost upright here, so the default up would hardly fix its roll; Back does.
  static const Frame rest = Pointing({.205, .71, -.18}, {.14, 1, 0}, Vector3::Back());
  return rest;
}

std::span<const WandKey> Inhaling() {
  // Static, because the returned span only points at the keys. Times must ascend for WandAt's
  // search.
  static const std::array keys{
      WandKey{0, WandAtRest()},
      WandKey{.14, Pointing({.25, .76, -.04}, {.35, .3, .8})},
      WandKey{.3, Pointing({.17, .8, .075}, {-.5, -.45, .74})},
      WandKey{.5, Pointing({.175, .795, .08}, {-.2, -.5, .84})},
      WandKey{.7, Pointing({.165, .8, .075}, {-.62, -.42, .66})},
      WandKey{.9, Pointing({.175, .795, .08}, {-.2, -.5, .84})},
      WandKey{1.06, Pointing({.17, .83, .075}, {-.42, .05, .9})},
      WandKey{1.2, Pointing({.17, .82, .07}, {-.4, -.05, .9})},
      WandKey{1.36, Pointing({.25, .76, -.04}, {.35, .5, .6})},
      WandKey{1.5, WandAtRest()},
  };
  return keys;
}

std::span<const WandKey> FightingOff() {
  static const std::array keys{
      WandKey{0, WandAtRest()},
      WandKey{.14, Pointing({.27, .84, -.02}, {.5, .8, .2})},
      WandKey{.34, Pointing({.31, 1.1, .02}, {.55, .8, -.25})},
      WandKey{.46, Pointing({.16, 1.05, .25}, {.1, .7, .7})},
      WandKey{.58, Pointing({-.02, .87, .24}, {-.85, .05, .5})},
      WandKey{.74, Pointing({.1, .965, .27}, {-.06, .12, 1})},
      WandKey{1.12, Pointing({.1, .975, .27}, {-.06, .16, 1})},
      WandKey{1.34, Pointing({.26, .8, -.04}, {.4, .8, .3})},
      WandKey{1.5, WandAtRest()},
  };
  return keys;
}

Frame WandAt(std::span<const WandKey> path, float seconds) {
  // Needs at least two keys. For Inhaling at .35 the search stops at the key of .5; a quarter of
  // the way from .3 eases to about .16.
  std::size_t next = 1;
  while (next + 1 < path.size() && path[next].Seconds < seconds) ++next;
  const auto& [from, a] = path[next - 1];
  const auto& [to, b] = path[next];
  const float way = Math::SmoothStep(0, 1, Math::InverseLerp(from, to, seconds));
  return {Vector3::Lerp(a.At, b.At, way), Quaternion::Slerp(a.Turn, b.Turn, way)};
}

Acting::Pose WithRightHandOn(const Frame& wand, const Acting::Pose& pose) {
  return pose.Right({.At = wand * RightGrip,
                     .Fingers = wand.Turn * Vector3::Forward(),
                     .Palm = wand.Turn * Vector3::Left(),
                     .Hand = Acting::Holding,
                     .Elbow = {1, -.8, -.8}});
}

Acting::Pose WithBothHandsOn(const Frame& wand, const Acting::Pose& pose) {
  return WithRightHandOn(wand, pose)
      .Left({.At = Mirrored(wand * LeftGrip),
             .Fingers = Mirrored(wand.Turn * Vector3{1, 0, .3}),
             .Palm = Mirrored(wand.Turn * Vector3::Up()),
             .Hand = Acting::Holding,
             .Elbow = {.8, -1, -.2}});
}

}  // namespace Zorvan::Studio::Tailoring
