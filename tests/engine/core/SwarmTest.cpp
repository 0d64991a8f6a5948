/*
 * Checks that swarms of different element types in one app share a single limit: when one has
 * filled it, another can't grow until room is given back.
 */
#include "engine/core/Swarm.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class SwarmTest : public AppTest {};

TEST_F(SwarmTest, AllOfAnAppShareOneLimit) {
  Swarm<int> fish;
  fish.Resize(5);
  {
    Swarm<char> sparks;
    // Asks for far more than the limit allows and gets what is left, so not even one more fish
    // fits.
    sparks.Resize(2'000'000'000);
    EXPECT_GT(sparks.size(), 1000u);
    EXPECT_FALSE(fish.Add(1));
    fish.Resize(10);
    EXPECT_EQ(fish.size(), 5u);
    // The room of the five fish is free for the other swarm at once.
    fish.RemoveIf([](int) { return true; });
    EXPECT_TRUE(sparks.Add('*'));
  }
  fish.Resize(10);
  EXPECT_EQ(fish.size(), 10u);
  EXPECT_TRUE(fish.Add(1));
}

}  // namespace
}  // namespace Zorvan
