/*
 * Covers the scalp with rows of puffs whose sizes vary a little, instead of using a fringe and a
 * back.
 */
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("curls", [](Tailor& t) {
  Hairdo hair(t, false);
  // Each row is polar angle, first azimuth and step. The step of 400 leaves a single puff on top;
  // a larger first azimuth widens the gap around 0.
  const Vector3 rows[] = {{0, 0, 400}, {28, 30, 60}, {56, 0, 33}, {80, 64, 29}, {108, 112, 27}};
  for (const auto [polar, first, step] : rows) {
    for (float azimuth = first; azimuth <= 360 - std::max(first, 1.f); azimuth += step) {
      const float size = .058f + .012f * Scatter(azimuth + polar);
      hair.Puff(Hairdo::Scalp(azimuth, polar, -.024), Vector3::One() * size, 10);
    }
  }
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
