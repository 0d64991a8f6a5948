/*
 * Feeds WorldScale with the frame times of invented machines and checks the share of the full size
 * that it picks. Next gives the share for the coming frame and Took reports how long that frame
 * lasted, so each choice shapes the next measurement. No real clock is involved.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <random>
#include <set>

#include "engine/window/WorldScale.h"

namespace Zorvan {
namespace {

// Seconds of a frame: those of a full picture, and of all that no size changes.
struct Machine {
  float Picture, Rest;

  // The share is that of a side, so the pixels go with its square: for the second machine below,
  // 0.06 * 0.55 * 0.55 + 0.015 is about 0.033 seconds.
  float FrameWith(float share) const { return Picture * share * share + Rest; }
};

TEST(WorldScaleTest, AWalkTakesTheSizeThatTheMachineHasTimeForAndKeepsIt) {
  const std::pair<Machine, float> cases[] = {{{0.01f, 0.005f}, 1},
                                             {{0.06f, 0.015f}, 0.55f},
                                             {{0.1f, 0.012f}, 0.46f},
                                             {{0.9f, 0.03f}, 0.4f}};
  std::minstd_rand random(1);
  std::uniform_real_distribution noise(0.88f, 1.12f);
  for (const auto& [machine, share] : cases) {
    WorldScale scale;
    std::set<float> sizes;
    float before = scale.Next(true);
    for (int frame = 0; frame < 300; ++frame) {
      const float now = scale.Next(true);
      EXPECT_LE(std::abs(now / before - 1), 0.05f) << "a jump";
      before = now;
      // The first 60 frames are left for settling.
      if (frame >= 60) sizes.insert(now);
      const float hitch = frame % 20 == 0 ? 0.2f : 0;
      scale.Took(WorldScale::Seconds(machine.FrameWith(now) * noise(random) + hitch));
    }
    EXPECT_NEAR(before, share, 0.08f);
    EXPECT_LE(sizes.size(), 4u) << "to and fro, at " << share;
  }
}

TEST(WorldScaleTest, AStillPictureIsWholeAndTheNextWalkGoesOnAsTheLast) {
  WorldScale scale;
  for (int frame = 0; frame < 60; ++frame) {
    scale.Took(WorldScale::Seconds(Machine{0.1f, 0.012f}.FrameWith(scale.Next(true))));
  }
  const float walking = scale.Next(true);
  for (int frame = 0; frame < 60; ++frame) {
    EXPECT_EQ(scale.Next(false), 1);
    // These quick frames must not sway the size kept for walking.
    scale.Took(WorldScale::Seconds(0.01f));
  }
  EXPECT_EQ(scale.Next(true), walking);
}

}  // namespace
}  // namespace Zorvan
